/*
 * Changes a workspace's profile and hands over its ownership. The profile and picture routes end
 * in changeEspace, which writes, records the audit entry, notifies the workspace and builds the
 * answer. The transfer changes two memberships instead of the workspace, so it does its own audit
 * and notification.
 */
import { espaces, membres, type StoredEspace } from "../core/accounts";
import type { Area, RouteContext } from "../core/area";
import { recordAudit } from "../core/audit";
import { currencyCode, flag, requiredText } from "../core/form";
import { invalidField } from "../core/refusal";
import { type EspaceCaller, espaceScopeWith } from "../core/scopes";
import { now } from "../core/time";
import { keepPicture, readUpload } from "../core/uploads";
import { toContexte, toEspace } from "./espaces";
import { chooseMainLieu } from "./lieux";

/** The name, the address, the pictures and the owner of a workspace. */
export const espaceProfile: Area = ({ patch, post, put, remove }) => {
  const mayChange = espaceScopeWith("espace.profile.update");

  patch("/espaces", mayChange, (context) => {
    const { store, espace, body } = context;
    // The fields are read before the main place is chosen, so a refused one stops the request
    // before anything is written.
    const changes = {
      nom: requiredText(body, "nom", 180),
      telephone: requiredText(body, "telephone", 64),
      devise: currencyCode(body, "devise"),
    };
    chooseMainLieu(store, espace.espaceId, Number(body.lieuPrincipalId));
    return changeEspace(context, changes);
  });

  // Registers a put and a remove for each picture, writing logoUrl or coverUrl. Removing sets the
  // field to null.
  for (const picture of ["logo", "cover"] as const) {
    const field = `${picture}Url` as const;
    put(`/espaces/${picture}`, mayChange, async (context) => {
      // Only the first uploaded file is used.
      const { files } = await readUpload(context.request);
      return changeEspace(context, { [field]: keepPicture(context.store, "compte", files[0], picture) });
    });
    remove(`/espaces/${picture}`, mayChange, (context) => changeEspace(context, { [field]: null }));
  }

  post("/espaces/propriete/transfert", espaceScopeWith("espace.ownership.transfer"), (context) => {
    const { store, realtime, espace, membre, body } = context;
    const isKept = flag(body, "conserverPropriete");
    // A missing or unreadable id becomes NaN, which matches no member and ends in the refusal
    // below.
    const utilisateurId = Number(body.nouveauProprietaireUtilisateurId);
    const successor = store(membres).find({ espaceId: espace.espaceId, utilisateurId });
    // The caller can't be the successor: the second change below would then overwrite the role
    // given by the first.
    if (!successor || successor.status === "removed" || successor.espaceMembreId === membre.espaceMembreId)
      throw invalidField("nouveauProprietaireUtilisateurId", "Sélectionnez un autre membre de l’espace.");

    // The successor also becomes active, whatever status other than removed the membership had.
    store(membres).change(successor.espaceMembreId, {
      role: "proprietaire",
      status: "active",
      dateModification: now(),
    });
    // With conserverPropriete the workspace ends up with both as proprietaire; otherwise the
    // caller steps down to admin.
    const own = store(membres).change(membre.espaceMembreId, {
      role: isKept ? "proprietaire" : "admin",
      dateModification: now(),
    });
    // The successor's open sessions learn of the new role this way, while the caller gets theirs
    // in the answer, built from the changed membership.
    realtime.toUser(utilisateurId, "session:update", { utilisateurId });
    recordAudit(context, {
      action: "Propriété transférée",
      entityType: "membre",
      entityId: successor.espaceMembreId,
      newValues: { nouveauProprietaireUtilisateurId: utilisateurId, conserverPropriete: isKept },
    });
    return toContexte(store, espace, own);
  });
};

/**
 * The write comes before the notification, so a client that reloads on the event finds the new
 * values. The audit entry holds just the changed fields, without the new date.
 */
const changeEspace = (context: RouteContext & EspaceCaller, changes: Partial<StoredEspace>) => {
  const { store, realtime, espace } = context;
  const { espaceId } = espace;
  const changed = store(espaces).change(espaceId, { ...changes, dateModification: now() });
  recordAudit(context, {
    action: "Profil modifié",
    entityType: "espace",
    entityId: espaceId,
    newValues: changes,
  });
  realtime.toEspace(espaceId, "espace:updated", { espaceId });
  return toEspace(changed);
};
