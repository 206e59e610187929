import { useRouteId } from "@/core/navigation/routes/useRouteId";

/** An id of the page’s address. One that isn’t valid stops the page before any request. */
export const useWifiRouteId = (name: "siteId" | "deviceId" | "batchId", message = `${name} Wi-Fi invalide.`) => {
  const id = useRouteId(name);
  if (id === null) throw new Error(message);
  return id;
};
