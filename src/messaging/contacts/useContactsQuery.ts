import { useQuery } from "@tanstack/react-query";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";

/** Something about the person's contacts, loaded again whenever it may have changed. */
export const useContactsQuery = <Data>(name: string, load: () => Promise<Data>) => {
  const { socket } = useSocketContext();
  const query = useQuery({ queryKey: ["messages", name], queryFn: load, retry: false });
  const reload = () => query.refetch();
  useSocketEvent(socket, "connect", reload);
  useSocketEvent(socket, "contact:changed", reload);
  return query;
};
