import { espaces, type StoredEspace } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { isModuleActive, modules } from "@platform/core/modules";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";

/** A person who reads a workspace's private catalogue, or did so until the workspace ended it. */
type Reader = { readerId: number; espaceId: number; utilisateurId: number; status: "active" | "revoked" };
export const readers = collection<Reader>()("readers", "readerId");

/** What every signed-in person may see of a workspace, and reading its media library. */
export const publicEspaces: Area = ({ get, post }) => {
  get("/mediatheques/public-espaces", userScope, ({ store, utilisateur: { utilisateurId }, query }) => {
    const wanted = (query.q ?? "").trim().toLocaleLowerCase("fr");
    return store(espaces)
      .where(({ nom, actif }) => actif && nom.toLocaleLowerCase("fr").includes(wanted))
      .map((espace) => toPublicProfile(store, espace, utilisateurId));
  });

  get("/mediatheques/public-espaces/:id", userScope, ({ store, params, utilisateur: { utilisateurId } }) =>
    toPublicProfile(store, findEspace(store, params.id), utilisateurId),
  );

  post("/mediatheques/public-espaces/:id/associate", userScope, (context) => {
    const { store, realtime, params, utilisateur } = context;
    const { utilisateurId } = utilisateur;
    const { espaceId } = findEspace(store, params.id);
    if (!isModuleActive(store, espaceId, "mediatheques"))
      throw new Refusal(403, "moduleAccessDenied", "Cet espace n’a pas de médiathèque.");
    const reader = store(readers).find({ espaceId, utilisateurId });
    if (reader?.status === "revoked")
      throw new Refusal(403, "forbidden", "Votre accès a été retiré. Contactez l’espace pour le rétablir.");
    if (!reader) store(readers).add({ espaceId, utilisateurId, status: "active" });
    realtime.toUser(utilisateurId, "mediathequeReaderChanged", { espaceId });
  });
};

const findEspace = (store: Store, id: string | undefined) =>
  orRefuse(store(espaces).find({ espaceId: Number(id), actif: true }), "Cet espace n’existe pas.", "espaceNotFound");

const toPublicProfile = (store: Store, espace: StoredEspace, utilisateurId: number) => {
  const { espaceId, verified, nom, sousDomaine, logoUrl, coverUrl, adresse, telephone, devise } = espace;
  return {
    espaceId,
    verified,
    nom,
    sousDomaine,
    logoUrl,
    coverUrl,
    adresse,
    telephone,
    devise,
    modules: store(modules)
      .all()
      .filter(({ codeModule, publier }) => publier && isModuleActive(store, espaceId, codeModule))
      .map(({ codeModule, nomModule, maintenance }) => ({ code: codeModule, nom: nomModule, maintenance })),
    readerAccess: store(readers).find({ espaceId, utilisateurId })?.status ?? "none",
    catalogueUrl: null,
    assistantAvailable: isModuleActive(store, espaceId, "mediatheques"),
  };
};
