/*
 * Turns a link received in Messenger into access to a library. The caller sends the link's token,
 * whose hash leads to the stored link and through it to the workspace to join. The link must be
 * unexpired, not taken by another user, and sent by a user who has a Facebook sign-in. These
 * checks all come before the write, so a refused request leaves the link free for its rightful
 * reader.
 */
import { socialLinks } from "@platform/areas/account/signIn/socialSignIn";
import { joinLibrary } from "@platform/areas/workspace/publicEspaces";
import { espaces } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { hashSecret } from "@platform/core/auth/secrets";
import { Refusal } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { isPast } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";

/** A link that somebody received in Messenger, to read the library of the Page to which they wrote. */
type AssociationLink = {
  associationLinkId: number;
  espaceId: number;
  /**
   * Links are found by comparing this value with the hash of the token that is sent, so both must
   * be made by the same hashSecret.
   */
  tokenHash: string;
  expiration: string;
  /** Who has used it. */
  utilisateurId: number | null;
};
export const associationLinks = collection<AssociationLink>()("messengerAssociationLinks", "associationLinkId");

const tokenInput = v.object({ token: v.string() });

export const messengerAssociation: Area = ({ post }) => {
  post("/api/mediatheques/messenger/associate", userScope, (context) => {
    const { store, utilisateur, body } = context;
    const { utilisateurId } = utilisateur;
    // The caller names no workspace, so the search covers all of them and the link tells which
    // library to join.
    const links = store.acrossEspaces(associationLinks);
    const link = links.find({ tokenHash: hashSecret(parseInput(tokenInput, body).token) });
    if (!link || isPast(link.expiration))
      throw new Refusal(
        404,
        "invalidReference",
        "Ce lien a expiré. Écrivez de nouveau à la Page pour en recevoir un autre.",
      );
    // The same person may send it again: their first answer may have been lost.
    if (link.utilisateurId !== null && link.utilisateurId !== utilisateurId)
      throw new Refusal(409, "conflict", "Ce lien a déjà été utilisé par une autre personne.");
    if (!store(socialLinks).find({ provider: "facebook", utilisateurId }))
      throw new Refusal(409, "invalidState", "Liez d’abord votre compte Facebook.");
    // On a repeat this writes the same id again, so the request can go on to joinLibrary as it did
    // the first time.
    links.change(link.associationLinkId, { utilisateurId });
    return joinLibrary(context, store(espaces).require(link.espaceId), utilisateurId);
  });
};
