/*
 * Draws one notification: who sent it, its text, its age, and a menu to remove it or mark it
 * unread. The sender's description supplies the name and the picture, while what a press does is
 * left to the actions handed down by the list. The whole row acts as one button, with the menu
 * beside that button rather than inside it.
 */
import { MailOpen, Trash2 } from "lucide-react";
import { formatElapsedShort } from "@/ui/format";
import { MenuModal } from "@/ui/menu/MenuModal";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import type { Notification } from "../records/notifications";
import { describeSender } from "./describeSender";
import { useNotifContext } from "./NotificationsProvider";
import type { NotificationActions } from "./useNotificationActions";

type NotificationRowProps = { notification: Notification; actions: NotificationActions };

/**
 * The layers rest on the positioning: the list item is "relative", so the button's `::after`
 * stretches over the whole row, and the button itself must not be, or it would cover only its own
 * box. The menu's wrapper is "relative" as well and comes later, which keeps it on top and
 * clickable.
 */
export const NotificationRow = ({ notification, actions }: NotificationRowProps) => {
  const { ModuleLogo } = useNotifContext();
  const { titre, message, createdAt, lu } = notification;
  // A sender with a module key is shown by that module's logo, any other by an avatar.
  const { name, moduleKey, photo } = describeSender(notification);
  // Each text present brings its own comma, so a missing one leaves no stray separator: "Épicerie"
  // with the title "Stock bas" and no message reads "Épicerie, Stock bas". React escapes the
  // texts, so tags in them appear as typed.
  const summary = [titre, message].map((text) => (text ? `, ${text}` : "")).join("");
  return (
    <li className="relative flex items-center gap-3 rounded-control py-2 pl-2 hover:bg-accent-soft">
      <span className="grid w-10.5 shrink-0 place-items-center">
        {moduleKey ? (
          <ModuleLogo moduleKey={moduleKey} size={34} />
        ) : (
          <AvatarWithStatus photoProfil={photo} name={name} size={42} />
        )}
      </span>
      {/* The button's `::after` covers the row, below the menu. */}
      <button
        type="button"
        onClick={() => actions.open(notification)}
        className="min-w-0 flex-1 text-left outline-none after:absolute after:inset-0 after:rounded-control focus-visible:after:outline-2 focus-visible:after:outline-accent"
      >
        <span className={`wrap-anywhere line-clamp-3 ${lu ? "text-muted" : ""}`}>
          <span className="font-semibold">{name}</span>
          {summary}
        </span>
        <span className="flex items-center gap-2 text-muted text-sm">
          {!lu && <span role="img" aria-label="Non lue" className="size-2 rounded-full bg-mark" />}
          {createdAt ? <time dateTime={createdAt}>{formatElapsedShort(createdAt)}</time> : "Date inconnue"}
        </span>
      </button>
      <div className="relative">
        <MenuModal
          placement="bottom-right"
          ariaLabel={`Actions sur la notification de ${name}`}
          items={[
            {
              key: "remove",
              label: "Supprimer",
              icon: <Trash2 size={18} strokeWidth={1.75} aria-hidden />,
              danger: true,
              // The menu is no descendant of the button, so choosing an item doesn't open the
              // notification too.
              onClick: () => actions.remove(notification),
            },
            {
              key: "unread",
              label: "Marquer comme non lue",
              icon: <MailOpen size={18} strokeWidth={1.75} aria-hidden />,
              disabled: !lu,
              onClick: () => actions.markUnread(notification),
            },
          ]}
        />
      </div>
    </li>
  );
};
