import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { StoppedPageError } from "./StoppedPage";

/** The id in the page’s URL. Anything but a positive integer stops the page: "entryId comptable invalide." */
export const useAccountingRouteId = (name: Parameters<typeof useRouteId>[0], kind = "comptable") => {
  const id = useRouteId(name);
  if (id === null) throw new StoppedPageError(`${name} ${kind} invalide.`);
  return id;
};
