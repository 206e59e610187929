import { ArrowRight, CircleX, FolderCheck, type LucideIcon, ShoppingCart, Usb } from "lucide-react";
import { wordOf } from "@/core/values/words";
import { useAction } from "@/ui/data/useAction";
import type { MenuModalItem } from "@/ui/menu/MenuModal";
import { libraryApi } from "../mediathequesApi";
import {
  type MediathequeRequest,
  type MediathequeRequestKind,
  type MediathequeRequestStatus,
  nextRequestStatus,
  requestStatusWords,
} from "../records/requests";
import { isReadyForCopy } from "../records/transfers";

const invalidates = [
  ["mediatheques", "demandes"],
  ["mediatheques", "acquisitions"],
];

/** What the staff can do with a request. `onPrepare` opens the copy of its works. */
export const useRequestActions = (onPrepare: (id: number) => void) => {
  const move = useAction(
    ({ id }: MediathequeRequest, status: MediathequeRequestStatus) => libraryApi.moveRequest(id, status),
    { failure: "La demande n’a pas pu être mise à jour.", invalidates },
  );
  const qualify = useAction(
    ({ id }: MediathequeRequest, kind: MediathequeRequestKind) => libraryApi.qualifyRequest(id, kind),
    { failure: "La demande ne peut pas être qualifiée.", invalidates },
  );
  const isBusy = move.isPending || qualify.isPending;

  return (request: MediathequeRequest): MenuModalItem[] => {
    const { id, kind, status } = request;
    const next = nextRequestStatus[status];
    const items: MenuModalItem[] = [];
    const offer = (label: string, Icon: LucideIcon, onClick: () => unknown, more: Partial<MenuModalItem> = {}) =>
      items.push({
        key: label,
        label,
        icon: <Icon size={18} strokeWidth={1.75} aria-hidden />,
        onClick,
        disabled: isBusy,
        ...more,
      });

    if (kind !== "transfer")
      offer("Contenus disponibles · transfert", FolderCheck, () => qualify.run(request, "transfer"), {
        disabled: isBusy || next === null,
      });
    if (kind === null) offer("Demande d’acquisition", ShoppingCart, () => qualify.run(request, "acquisition"));
    if (isReadyForCopy(request)) offer("Choisir le support", Usb, () => onPrepare(id), { disabled: false });
    if (next !== null) {
      offer(wordOf(requestStatusWords, next), ArrowRight, () => move.run(request, next));
      offer("Annuler", CircleX, () => move.run(request, "cancelled"), { danger: true });
    }
    return items;
  };
};
