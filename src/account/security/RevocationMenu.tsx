/*
 * Offers the single action of revoking a device, worded as signing out when it is the user's own.
 */
import { ShieldX } from "lucide-react";
import { MenuModal } from "@/ui/menu/MenuModal";

type RevocationMenuProps = { isOwnDevice: boolean; ariaLabel: string; disabled: boolean; onRevoke: () => void };

/**
 * The given ariaLabel is used for other devices only. Being disabled applies to the item, not to
 * the menu itself.
 */
export const RevocationMenu = ({ isOwnDevice, ariaLabel, disabled, onRevoke }: RevocationMenuProps) => (
  <MenuModal
    placement="bottom-right"
    ariaLabel={isOwnDevice ? "Actions de cet appareil" : ariaLabel}
    items={[
      {
        key: "revoke",
        label: isOwnDevice ? "Déconnecter cet appareil" : "Révoquer l’appareil",
        icon: <ShieldX size={18} strokeWidth={1.75} aria-hidden />,
        danger: true,
        disabled,
        onClick: onRevoke,
      },
    ]}
  />
);
