/*
 * Offers the choice between all and unread notifications, and an action that marks all of them
 * read. It holds no state: the list owns the filter and passes it back in, which moves the check
 * mark.
 */
import { Check, CheckCheck } from "lucide-react";
import { MenuModal } from "@/ui/menu/MenuModal";

type NotificationsListMenuProps = {
  isUnreadOnly: boolean;
  onFilter: (isUnreadOnly: boolean) => void;
  onMarkAllRead: () => Promise<unknown>;
};

/**
 * Hidden rather than left out, so the icon keeps its width and the labels stay aligned.
 */
const FilterMark = ({ isChosen }: { isChosen: boolean }) => (
  <Check size={18} strokeWidth={1.75} aria-hidden className={isChosen ? "" : "invisible"} />
);

/** The filter of the list, and "mark all read". */
export const NotificationsListMenu = ({ isUnreadOnly, onFilter, onMarkAllRead }: NotificationsListMenuProps) => (
  <MenuModal
    placement="bottom-right"
    ariaLabel="Affichage des notifications"
    items={[
      {
        key: "all",
        label: "Toutes les notifications",
        icon: <FilterMark isChosen={!isUnreadOnly} />,
        // Sets a value instead of toggling, so choosing the active filter again changes nothing.
        onClick: () => onFilter(false),
      },
      {
        key: "unread",
        label: "Non lues",
        icon: <FilterMark isChosen={isUnreadOnly} />,
        onClick: () => onFilter(true),
      },
      {
        key: "markAllRead",
        label: "Tout marquer comme lu",
        icon: <CheckCheck size={18} strokeWidth={1.75} aria-hidden />,
        onClick: onMarkAllRead,
      },
    ]}
  />
);
