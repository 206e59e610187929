import { type Membre, membres } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { flag } from "@platform/core/form";
import { invalidField, Refusal } from "@platform/core/refusal";
import { espaceScopeWith } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import { toContexte } from "../espaces";
import { announceMembre } from "./membres";

/** Handing a workspace over. */
export const propriete: Area = ({ post }) =>
  post("/espaces/propriete/transfert", espaceScopeWith("espace.ownership.transfer"), (context) => {
    const { store, realtime, espace, membre, body } = context;
    const isKept = flag(body, "conserverPropriete");
    const utilisateurId = Number(body.nouveauProprietaireUtilisateurId);
    const successor = store(membres).find({ espaceId: espace.espaceId, utilisateurId });
    if (!successor || successor.status === "removed" || successor.espaceMembreId === membre.espaceMembreId)
      throw invalidField("nouveauProprietaireUtilisateurId", "Sélectionnez un autre membre de l’espace.");
    if (!isKept && successor.status === "suspended" && isOnlyOwner(store, membre))
      throw new Refusal(
        409,
        "lastActiveOwnerRequired",
        "L’espace doit garder un propriétaire actif, et cette personne est suspendue. Restez copropriétaire ou choisissez un membre actif.",
      );

    const changeMembre = ({ espaceMembreId }: Membre, changes: Partial<Membre>) => {
      const changed = store(membres).change(espaceMembreId, { ...changes, dateModification: now() });
      announceMembre(realtime, changed);
      return changed;
    };
    changeMembre(successor, { role: "proprietaire", status: "active" });
    const own = isKept ? membre : changeMembre(membre, { role: "admin" });
    recordAudit(context, {
      action: "Propriété transférée",
      entityType: "membre",
      entityId: successor.espaceMembreId,
      newValues: { nouveauProprietaireUtilisateurId: utilisateurId, conserverPropriete: isKept },
    });
    return toContexte(store, espace, own);
  });

const isOnlyOwner = (store: Store, { espaceId, espaceMembreId }: Membre) =>
  store(membres)
    .where({ espaceId, role: "proprietaire", status: "active" })
    .every((owner) => owner.espaceMembreId === espaceMembreId);
