/*
 * Shows the signed-in person's avatar as a button and opens the account panel from it. The open
 * state is held here because two sides change it: the popover through `onOpenChange`, and the
 * panel through `onClose`.
 */
import { Popover } from "radix-ui";
import { useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import type { SessionUser } from "@/core/records/account";
import { useOwnName } from "@/core/session/useOwnName";
import { InfosIcon } from "@/ui/buttons/InfosIcon";
import { HeaderPopover } from "@/ui/menu/HeaderPopover";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { useOwnPhotoRefresh } from "./useOwnPhotoRefresh";

/**
 * Loaded through a dynamic import, which keeps the panel's code apart from the header's.
 */
const ProfilePanel = dynamic(() => import("./ProfilePanel"));

/** The person's picture, and what opens from it. */
export const ProfileMenu = ({ utilisateur }: { utilisateur: SessionUser }) => {
  const [isOpen, setIsOpen] = useState(false);
  // Called here rather than in the panel, so that a new photo is also noticed while the popover is
  // closed.
  useOwnPhotoRefresh();
  const name = useOwnName(utilisateur);
  return (
    <Popover.Root open={isOpen} onOpenChange={setIsOpen}>
      <InfosIcon labelIcon="Votre compte" visible={!isOpen}>
        <Popover.Trigger aria-label="Votre compte" className="ml-2 flex rounded-full">
          <AvatarWithStatus photoProfil={utilisateur.photo} name={name} size={42} />
        </Popover.Trigger>
      </InfosIcon>
      <HeaderPopover align="end" aria-label="Votre compte" className="w-72">
        <ProfilePanel utilisateur={utilisateur} onClose={() => setIsOpen(false)} />
      </HeaderPopover>
    </Popover.Root>
  );
};
