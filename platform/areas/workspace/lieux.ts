/*
 * Manages the places of a workspace and keeps two rules among them: at most one is the main
 * address, and at most one the registered office. `addLieu`, the PATCH route and `chooseMainLieu`
 * write a place, then call `applyMainLieu`, which clears the flags of the others and copies the
 * main address onto the workspace. Places are archived, not deleted, so references to them still
 * resolve.
 */
import { espaces, membres } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { espaceScope, espaceScopeWith } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import { type LieuInput, lieuInputSchema } from "@/core/records/espaceInputs";
import { parseInput } from "@/core/records/inputs";
import type { Lieu } from "@/core/records/lieu";

export const lieuRecords = collection<Lieu>()("lieux", "id");

/** The code of the country in which the workspace does its business. */
export const countryOf = (own: Own) => own(lieuRecords).find({ principal: true })?.paysCode ?? undefined;

/** The physical places of a workspace. */
export const lieux: Area = ({ get, post, patch, remove }) => {
  const mayChange = espaceScopeWith("espace.profile.update");

  // `archive=true` adds the archived places to the others; it doesn't show them alone.
  get("/espaces/lieux", espaceScopeWith("espace.profile.read"), ({ own, query }) =>
    own(lieuRecords).where(({ archiveLe }) => query.archive === "true" || !archiveLe),
  );

  get("/espaces/position", espaceScope, ({ own }) => {
    const principal = own(lieuRecords).find({ principal: true });
    // A main place without coordinates gives null, the same answer as no main place.
    if (!principal || principal.latitude === null) return null;
    const { latitude, longitude } = principal;
    return { latitude, longitude };
  });

  post("/espaces/lieux", mayChange, (context) => {
    const { own, utilisateur, body } = context;
    const input = parseInput(lieuInputSchema, body);
    // Checked before the place is added, so a bad reference leaves nothing behind.
    checkReferences(own, input);
    const lieu = addLieu(context, utilisateur.utilisateurId, input);
    recordAudit(context, { action: "Lieu ajouté", entityType: "lieu", entityId: lieu.id, newValues: lieu });
    announceMainLieu(context, lieu);
    return lieu;
  });

  patch("/espaces/lieux/:id", mayChange, (context) => {
    const { own, params, body } = context;
    const before = requireLieu(own, params.id);
    const input = parseInput(lieuInputSchema, body);
    checkReferences(own, input, before);
    // Looks at the flags requested, so an archived place can still have its other details
    // corrected.
    if (before.archiveLe && (input.principal || input.siegeLegal))
      throw new Refusal(
        409,
        "invalidState",
        "Un lieu archivé ne peut devenir ni l’adresse principale ni le siège social.",
      );
    const lieu = own(lieuRecords).change(before.id, { ...input, dateModification: now() });
    applyMainLieu(context, lieu);
    recordAudit(context, {
      action: "Lieu modifié",
      entityType: "lieu",
      entityId: lieu.id,
      oldValues: before,
      newValues: lieu,
    });
    announceMainLieu(context, lieu);
    return lieu;
  });

  remove("/espaces/lieux/:id", mayChange, (context) => {
    const { own, params } = context;
    const { id, principal, siegeLegal } = requireLieu(own, params.id);
    // Another place must take over the role first, which clears the flag here; otherwise the
    // workspace would be left with an archived main address.
    if (principal || siegeLegal)
      throw new Refusal(409, "invalidState", "L’adresse principale et le siège social ne peuvent pas être archivés.");
    recordAudit(context, { action: "Lieu archivé", entityType: "lieu", entityId: id });
    return own(lieuRecords).change(id, { archiveLe: now(), dateModification: now() });
  });
};

/** The main address is the workspace's own, which is to be read on other pages and by other members. */
const announceMainLieu = ({ realtime }: RouteContext, { espaceId, principal }: Lieu) => {
  // Other places don't show in the workspace's own record, so changing them sends no event.
  if (principal) realtime.toEspace(espaceId, "espace:updated", { espaceId });
};

const requireLieu = (own: Own, id: string | undefined) => own(lieuRecords).require(id, "Ce lieu n’existe pas.");

/**
 * The part of a route's context that the helpers use, which lets code outside a request, such as
 * the demo data, call them with just these two.
 */
type LieuContext = { store: Store; own: Own };

/** The first place of a workspace is its main one. */
export const addLieu = (
  context: LieuContext,
  creeParUtilisateurId: number,
  { principal, siegeLegal = false, ...input }: LieuInput,
) => {
  const places = context.own(lieuRecords);
  // The count is taken before the place is added: with no choice given, it is 0 for the first
  // place, which becomes the main one, and at least 1 for later ones. An explicit false is
  // respected, even for the first.
  const lieu = places.add({
    ...input,
    creeParUtilisateurId,
    principal: principal ?? places.all().length === 0,
    siegeLegal,
    archiveLe: null,
    dateCreation: now(),
    dateModification: now(),
  });
  applyMainLieu(context, lieu);
  return lieu;
};

/** A workspace has one main address, which is its own, and one registered office: the last ones chosen. */
const applyMainLieu = ({ store, own }: LieuContext, { id, principal, siegeLegal, adresse }: Lieu) => {
  if (principal) {
    // The workspace takes its address from this place, so an empty one can't be the main address.
    if (!adresse)
      throw invalidField("adresse", "L’adresse principale est celle de votre espace : choisissez-la d’abord.");
    store(espaces).change(own.espaceId, { adresse, dateModification: now() });
  }
  // Each flag is cleared only when this place claims it. If A holds both and B becomes just the
  // registered office, A stays main (`true && !false`) and loses the office (`true && !true`).
  for (const other of own(lieuRecords).all())
    if (other.id !== id)
      own(lieuRecords).change(other.id, {
        principal: other.principal && !principal,
        siegeLegal: other.siegeLegal && !siegeLegal,
      });
};

/** Makes a place the main address of its workspace. */
export const chooseMainLieu = (context: LieuContext, id: number) => {
  const places = context.own(lieuRecords);
  const lieu = places.find({ id, archiveLe: null });
  // A place that is unknown, archived or without an address gets the same error on the field.
  if (!lieu?.adresse) throw invalidField("lieuPrincipalId", "Choisissez une adresse enregistrée dans vos lieux.");
  // Nothing is written when the place is already the main one. The record returned predates the
  // change, which doesn't affect its address.
  if (!lieu.principal) applyMainLieu(context, places.change(id, { principal: true, dateModification: now() }));
  return lieu;
};

/** The parent is another place of the workspace, and the person in charge an active member. */
const checkReferences = (own: Own, { parentId, responsableUtilisateurId: utilisateurId }: LieuInput, before?: Lieu) => {
  if (parentId !== null && !own(lieuRecords).get(parentId))
    throw invalidField("parentId", "Choisissez un lieu de votre espace.");
  // Climbs from the chosen parent to the top. If 3 lies in 2 and 2 in 1, giving 1 the parent 3
  // visits 3, 2, then 1 and is refused. The climb ends because this same check keeps loops out of
  // the stored places. A new place has no id yet, so nothing can match.
  for (let above = parentId; above !== null; above = own(lieuRecords).get(above)?.parentId ?? null)
    if (above === before?.id)
      throw invalidField("parentId", "Un lieu ne peut pas se trouver à l’intérieur de lui-même.");

  // Somebody who was suspended or has left since doesn't block the other changes to their place.
  if (utilisateurId === null || utilisateurId === before?.responsableUtilisateurId) return;
  // Reached only when the person in charge is new to this place, so a suspended member can't be
  // newly chosen.
  if (!own(membres).find({ utilisateurId, status: "active" }))
    throw invalidField("responsableUtilisateurId", "Choisissez un membre actif de votre espace.");
};
