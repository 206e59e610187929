import { espaces } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import { type EspaceCaller, espaceScope, espaceScopeWith } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import { type Lieu, type LieuInput, lieuInputSchema } from "@/core/records/lieu";

export const lieuRecords = collection<Lieu>()("lieux", "id");

/** The physical places of a workspace. */
export const lieux: Area = ({ get, post, patch, remove }) => {
  const mayChange = espaceScopeWith("espace.profile.update");

  get("/espaces/lieux", espaceScopeWith("espace.profile.read"), ({ store, espace: { espaceId }, query }) =>
    store(lieuRecords).where((lieu) => lieu.espaceId === espaceId && (query.archive === "true" || !lieu.archiveLe)),
  );

  get("/espaces/position", espaceScope, ({ store, espace: { espaceId } }) => {
    const principal = store(lieuRecords).find({ espaceId, principal: true });
    if (!principal || principal.latitude === null) return null;
    const { latitude, longitude } = principal;
    return { latitude, longitude };
  });

  post("/espaces/lieux", mayChange, (context) => {
    const { store, espace, utilisateur, body } = context;
    const input = lieuInputSchema.parse(body);
    checkParent(store, espace.espaceId, input.parentId);
    const lieu = addLieu(store, espace.espaceId, utilisateur.utilisateurId, input);
    recordAudit(context, { action: "Lieu ajouté", entityType: "lieu", entityId: lieu.id, newValues: lieu });
    announceMainLieu(context, lieu);
    return lieu;
  });

  patch("/espaces/lieux/:id", mayChange, (context) => {
    const { store, espace, body } = context;
    const before = findLieu(context);
    const input = lieuInputSchema.parse(body);
    checkParent(store, espace.espaceId, input.parentId, before.id);
    if (before.archiveLe && (input.principal || input.siegeLegal))
      throw new Refusal(
        409,
        "invalidState",
        "Un lieu archivé ne peut devenir ni l’adresse principale ni le siège social.",
      );
    const lieu = store(lieuRecords).change(before.id, { ...input, dateModification: now() });
    applyMainLieu(store, lieu);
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
    const { id, principal, siegeLegal } = findLieu(context);
    if (principal || siegeLegal)
      throw new Refusal(409, "invalidState", "L’adresse principale et le siège social ne peuvent pas être archivés.");
    recordAudit(context, { action: "Lieu archivé", entityType: "lieu", entityId: id });
    return context.store(lieuRecords).change(id, { archiveLe: now(), dateModification: now() });
  });
};

/** The main address is the workspace's own, which is to be read on other pages and by other members. */
const announceMainLieu = ({ realtime }: RouteContext, { espaceId, principal }: Lieu) => {
  if (principal) realtime.toEspace(espaceId, "espace:updated", { espaceId });
};

const findLieu = ({
  store,
  espace: { espaceId },
  params,
}: EspaceCaller & { store: Store; params: Record<string, string> }) =>
  orRefuse(store(lieuRecords).find({ id: Number(params.id), espaceId }), "Ce lieu n’existe pas.");

/** The first place of a workspace is its main one. */
export const addLieu = (
  store: Store,
  espaceId: number,
  creeParUtilisateurId: number,
  { principal, siegeLegal = false, ...input }: LieuInput,
) => {
  const lieu = store(lieuRecords).add({
    ...input,
    espaceId,
    creeParUtilisateurId,
    principal: principal ?? !store(lieuRecords).find({ espaceId }),
    siegeLegal,
    archiveLe: null,
    dateCreation: now(),
    dateModification: now(),
  });
  applyMainLieu(store, lieu);
  return lieu;
};

/** A workspace has one main address, which is its own, and one registered office: the last ones chosen. */
const applyMainLieu = (store: Store, { id, espaceId, principal, siegeLegal, adresse }: Lieu) => {
  if (principal) store(espaces).change(espaceId, { adresse, dateModification: now() });
  for (const other of store(lieuRecords).where({ espaceId }))
    if (other.id !== id)
      store(lieuRecords).change(other.id, {
        principal: other.principal && !principal,
        siegeLegal: other.siegeLegal && !siegeLegal,
      });
};

/** Makes a place the main address of its workspace. */
export const chooseMainLieu = (store: Store, espaceId: number, id: number) => {
  const lieu = store(lieuRecords).find({ id, espaceId, archiveLe: null });
  if (!lieu?.adresse) throw invalidField("lieuPrincipalId", "Choisissez une adresse enregistrée dans vos lieux.");
  if (!lieu.principal)
    applyMainLieu(store, store(lieuRecords).change(id, { principal: true, dateModification: now() }));
  return lieu;
};

/** A place stands in another place of the same workspace, never in itself. */
const checkParent = (store: Store, espaceId: number, parentId: number | null, ownId?: number) => {
  if (parentId !== null && !store(lieuRecords).find({ id: parentId, espaceId }))
    throw invalidField("parentId", "Choisissez un lieu de votre espace.");
  for (let above = parentId; above !== null; above = store(lieuRecords).get(above)?.parentId ?? null)
    if (above === ownId) throw invalidField("parentId", "Un lieu ne peut pas se trouver à l’intérieur de lui-même.");
};
