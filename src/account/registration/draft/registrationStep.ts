import type { RegistrationDraft } from "@/core/records/account";

export const registrationSteps = ["email", "code", "profile", "password"] as const;
export type RegistrationStep = (typeof registrationSteps)[number];

/** Where a registration stands, by what the platform has kept of it. */
export const registrationStep = (
  draft: Pick<RegistrationDraft, "emailVerifie" | "profil"> | null,
): RegistrationStep => {
  if (!draft) return "email";
  if (!draft.emailVerifie) return "code";
  return draft.profil ? "password" : "profile";
};
