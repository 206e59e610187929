/*
 * Hands the ownership of a workspace to another member, with the caller either staying on as
 * co-owner or becoming an admin. All refusals come before the first write, then the successor is
 * promoted before the caller steps down, so the workspace has an owner at each step. The answer is
 * the caller's context, built from their role after the transfer.
 */
import { type Membre, membres } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { espaceScopeWith } from "@platform/core/scopes";
import { now } from "@platform/core/time";
import { ownershipTransferSchema } from "@/core/records/espaceInputs";
import { parseInput } from "@/core/records/inputs";
import { toContexte } from "../espaces";
import { announceMembre, toEspaceMember } from "./membres";

/** Handing a workspace over. */
export const propriete: Area = ({ post }) =>
  post("/espaces/propriete/transfert", espaceScopeWith("espace.ownership.transfer"), (context) => {
    const { store, own, realtime, espace, membre, body } = context;
    const transfer = parseInput(ownershipTransferSchema, body);
    const { nouveauProprietaireUtilisateurId: utilisateurId, conserverPropriete: isKept } = transfer;
    const successor = own(membres).find({ utilisateurId });
    // A removed member keeps a record, so finding one is not enough. The caller is excluded too:
    // naming themselves without keeping ownership would make them owner and then admin.
    if (!successor || successor.status === "removed" || successor.espaceMembreId === membre.espaceMembreId)
      throw invalidField("nouveauProprietaireUtilisateurId", "Sélectionnez un autre membre de l’espace.");
    // Applies only when the caller gives up ownership. If they stay co-owner, or another active
    // owner exists, a suspended successor is accepted.
    if (!isKept && successor.status === "suspended" && isOnlyOwner(own, membre))
      throw new Refusal(
        409,
        "lastActiveOwnerRequired",
        "L’espace doit garder un propriétaire actif, et cette personne est suspendue. Restez copropriétaire ou choisissez un membre actif.",
      );

    // Stores and announces in one step, so that both people's screens follow.
    const changeMembre = ({ espaceMembreId }: Membre, changes: Partial<Membre>) => {
      const changed = own(membres).change(espaceMembreId, { ...changes, dateModification: now() });
      announceMembre(realtime, changed);
      return changed;
    };
    changeMembre(successor, { role: "proprietaire", status: "active" });
    // When ownership is kept, the caller's record is left untouched and no change is announced for
    // it.
    const caller = isKept ? membre : changeMembre(membre, { role: "admin" });
    recordAudit(context, {
      action: "Propriété transférée",
      entityType: "membre",
      entityId: successor.espaceMembreId,
      newValues: transfer,
      metadata: { email: toEspaceMember(store, successor).email },
    });
    return toContexte(store, espace, caller);
  });

/**
 * Looks at active owners only: with the caller and one suspended owner, the caller still counts as
 * the only one. An empty list also gives true, so the transfer is then refused as well.
 */
const isOnlyOwner = (own: Own, { espaceMembreId }: Membre) =>
  own(membres)
    .where({ role: "proprietaire", status: "active" })
    .every((owner) => owner.espaceMembreId === espaceMembreId);
