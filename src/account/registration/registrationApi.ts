/*
 * Sends the requests of a registration through the public client: opening a draft for an email
 * address, confirming that address, saving the profile, then creating the account. Answers that
 * carry a draft are parsed before the caller gets them, while the answer to the account creation
 * is handed over raw and parsed in useAccountEntry.
 */
import { publicClient } from "@/core/api/publicClient";
import { create, read, update } from "@/core/api/requestInits";
import { parseRegistrationDraft, parseSentResult, type RegistrationDraft } from "@/core/records/account";
import { invitationPath } from "./registrationPaths";

type Profile = NonNullable<RegistrationDraft["profil"]>;

/**
 * The id is encoded so that it stays one path segment: "a/b" gives
 * "/auth/registration-drafts/a%2Fb".
 */
const draftPath = (id: string) => `/auth/registration-drafts/${encodeURIComponent(id)}`;

export const registrationApi = Object.freeze({
  start: (email: string) =>
    publicClient.request("/auth/registration-drafts", create({ email })).then(parseRegistrationDraft),
  readDraft: (id: string) => publicClient.request(draftPath(id), read).then(parseRegistrationDraft),
  confirmEmail: (id: string, code: string) =>
    publicClient.request(`${draftPath(id)}/confirmation-email`, create({ code })).then(parseRegistrationDraft),
  // Resolves to a sent result and not to a draft, so the caller has no newer draft to store after
  // it.
  resendCode: (id: string) =>
    publicClient.request(`${draftPath(id)}/confirmation-email/resend`, create({})).then(parseSentResult),
  saveProfile: (id: string, profile: Profile) =>
    publicClient.request(draftPath(id), update(profile)).then(parseRegistrationDraft),

  /** Answers unread: whoever asks must know that the account exists before the answer can prove wrong. */
  createAccount: (invitationToken: string | null, account: { registrationDraftId: string; motDePasse: string }) =>
    publicClient.requestSessionCreation(
      invitationToken === null ? "/auth/register" : `${invitationPath(invitationToken)}/register-and-accept`,
      create(account),
    ),
});
