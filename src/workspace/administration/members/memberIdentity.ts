/*
 * Derives how a member is shown: by full name, or by email address when the formatted name is
 * empty, also for the avatar.
 */
import type { EspaceMember } from "@/core/records/espace";
import { formatFullName } from "@/core/values/formatFullName";
import type { FieldAvatar } from "@/ui/inputs/fieldTypes";

export const memberDisplayName = (member: Pick<EspaceMember, "prenom" | "nom" | "email">) =>
  formatFullName(member) || member.email;

export const memberAvatar = (member: EspaceMember): FieldAvatar => ({
  photoProfil: member.photo,
  name: memberDisplayName(member),
  utilisateurId: member.utilisateurId,
});
