/*
 * Adds one association link to the demo library, valid for 365 days and not yet tied to a person.
 * The store gets only the token's hash, so the plain token is exported for those who need to open
 * the link.
 */
import type { DemoData } from "@platform/core/area";
import { hashSecret } from "@platform/core/auth/secrets";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { inDays } from "@platform/core/time";
import { associationLinks } from "./messengerAssociation";

/** Of the link that is ready on a fresh platform: /comptes/mediatheques/association?token=<token>. */
export const demoAssociationToken = "demo-messenger";

export const messengerDemo: DemoData = (store) =>
  void ownedBy(
    store,
    demo.cafe,
  )(associationLinks).add({
    tokenHash: hashSecret(demoAssociationToken),
    expiration: inDays(365),
    utilisateurId: null,
  });
