import { useQueryClient } from "@tanstack/react-query";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";

const deskKey = ["messages", "serviceClient"];

/** Keeps what is shown of the service desk true to what the person may see of it. */
export const ServiceClientAccessListener = () => {
  const queryClient = useQueryClient();
  const { socket } = useSocketContext();

  const checkAccess = async () => {
    await queryClient.refetchQueries({ queryKey: [...deskKey, "access"], exact: true, type: "active" });
    await queryClient.invalidateQueries({ queryKey: deskKey, refetchType: "none" });
  };
  useSocketEvent(socket, "serviceClient:accessChanged", checkAccess);
  useSocketEvent(socket, "connect", checkAccess);
  return null;
};
