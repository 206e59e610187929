import type { ReactNode } from "react";
import type { FieldAvatar } from "@/ui/inputs/fieldTypes";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";

type PersonProps = { avatar: FieldAvatar; verified: boolean; size: number; children: ReactNode };

/** Somebody with their picture and presence; below the name what else tells them apart. */
export const Person = ({ avatar, verified, size, children }: PersonProps) => (
  <div className="flex items-center gap-3">
    <AvatarWithStatus {...avatar} size={size} showStatus />
    <div className="min-w-0">
      <VerifiedIdentityName name={avatar.name} verified={verified} identityType="utilisateur" />
      <div className="wrap-anywhere font-normal text-muted text-sm">{children}</div>
    </div>
  </div>
);
