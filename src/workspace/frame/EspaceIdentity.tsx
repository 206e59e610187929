import type { Espace } from "@/core/records/espace";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";

/** Which business one is in: its logo and its name. */
export const EspaceIdentity = ({ espace }: { espace: Espace }) => (
  <div className="flex min-w-0 items-center gap-2 font-semibold">
    <AvatarWithStatus photoProfil={espace.logoUrl} name={espace.nom} size={28} shape="square" />
    <VerifiedIdentityName name={espace.nom} verified={espace.verified} identityType="espace" />
  </div>
);
