/*
 * Keeps the identity checks of each person and carries their outcome to the account. A person
 * opens a request, which is added to earlier ones, and the latest one counts as the current state.
 * A later decision changes that request, then the account's verified flag, and then tells the
 * person's devices.
 */
import { utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { choice } from "@platform/core/http/inputs";
import { userScope } from "@platform/core/scopes";
import type { Services } from "@platform/core/services";
import { collection } from "@platform/core/store";
import * as v from "valibot";
import { identityDocumentTypes, type UtilisateurVerification } from "@/core/records/account";
import { parseInput } from "@/core/records/inputs";
import { decide, openVerification, refusePending } from "../verification/verificationRequest";

export const personalVerifications = collection<UtilisateurVerification>()(
  "personalVerifications",
  "utilisateurVerificationId",
);

const verificationInput = v.object({ documentType: choice(identityDocumentTypes) });

/** Proving who one is. */
export const personalVerification: Area = ({ get, post }) => {
  get(
    "/utilisateurs/me/verification",
    userScope,
    ({ store, utilisateur: { utilisateurId } }) => store(personalVerifications).where({ utilisateurId }).at(-1) ?? null,
  );

  // Both addresses share one handler, so a request sent to either is subject to the same rule
  // about pending ones.
  for (const path of ["/utilisateurs/me/verification", "/utilisateurs/me/verification/documents"])
    post(path, userScope, (context) => {
      const { store } = context;
      const { utilisateurId } = context.utilisateur;
      // This comes before anything is opened, so that a refused repeat leaves no second request
      // behind.
      refusePending(store(personalVerifications).where({ utilisateurId }).at(-1));
      const verification = openVerification(context, parseInput(verificationInput, context.body).documentType);
      return store(personalVerifications).add({ utilisateurId, ...verification });
    });
};

export const decidePersonalVerification = (
  { store, realtime }: Pick<Services, "store" | "realtime">,
  id: number,
  motifRejet: string | null,
) => {
  const { utilisateurId, status } = store(personalVerifications).change(id, decide(motifRejet));
  // A rejection sets the flag to false as well. The store is changed before the messages go out,
  // so a device that reloads on them reads the new state.
  store(utilisateurs).change(utilisateurId, { verified: status === "approved" });
  realtime.toUser(utilisateurId, `compte:verification:${status === "approved" ? "approved" : "rejected"}`);
  realtime.toUser(utilisateurId, "session:update", { utilisateurId });
};
