import { publicClient } from "@/core/api/publicClient";
import { create, read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { parseEspaceInvitation, parseEspaceMember, parseInvitationRejected } from "@/core/records/espace";
import { invitationPath } from "../registration/registrationPaths";

/** What an invited person asks and answers; `token` is the secret of the link that came by e-mail. */
export const invitationsApi = Object.freeze({
  read: (token: string) => publicClient.request(invitationPath(token), read).then(parseEspaceInvitation),
  accept: (token: string) =>
    utilisateurClient.request(`${invitationPath(token)}/accept`, create({})).then(parseEspaceMember),
  reject: (token: string) =>
    publicClient.request(`${invitationPath(token)}/reject`, create({})).then(parseInvitationRejected),
});
