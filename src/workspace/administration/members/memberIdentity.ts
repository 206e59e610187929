import type { EspaceMember } from "@/core/records/espace";
import type { FieldAvatar } from "@/ui/inputs/fieldTypes";

export const memberDisplayName = ({ prenom, nom, email }: Pick<EspaceMember, "prenom" | "nom" | "email">) =>
  [prenom, nom].filter((part) => part?.trim()).join(" ") || email;

export const memberAvatar = (member: EspaceMember): FieldAvatar => ({
  photoProfil: member.photo,
  name: memberDisplayName(member),
  utilisateurId: member.utilisateurId,
});
