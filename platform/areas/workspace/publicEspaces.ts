import { espaces, type StoredEspace } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { isModuleActive, modules } from "@platform/core/modules";
import { ownedBy } from "@platform/core/own";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import { searchRows } from "@/core/records/searchRows";
import { readers } from "../mediatheques/lecteurs/readers";

/** What every signed-in person may see of a workspace, and reading its media library. */
export const publicEspaces: Area = ({ get, post }) => {
  get("/mediatheques/public-espaces", userScope, ({ store, utilisateur: { utilisateurId }, query }) => {
    return searchRows(store(espaces).where({ actif: true }), query.q, ({ nom }) => [nom]).map((espace) =>
      toPublicProfile(store, espace, utilisateurId),
    );
  });

  get("/mediatheques/public-espaces/:id", userScope, ({ store, params, utilisateur: { utilisateurId } }) =>
    toPublicProfile(store, findEspace(store, params.id), utilisateurId),
  );

  post("/mediatheques/public-espaces/:id/associate", userScope, (context) => {
    const { store, realtime, params, utilisateur } = context;
    const { utilisateurId } = utilisateur;
    const { espaceId } = findEspace(store, params.id);
    const own = ownedBy(store, espaceId);
    if (!isModuleActive(own, "mediatheques"))
      throw new Refusal(403, "moduleAccessDenied", "Cet espace n’a pas de médiathèque.");
    const reader = own(readers).find({ utilisateurId });
    if (reader?.status === "revoked")
      throw new Refusal(403, "forbidden", "Votre accès a été retiré. Contactez l’espace pour le rétablir.");
    if (!reader) own(readers).add({ utilisateurId, status: "active" });
    realtime.toUser(utilisateurId, "mediathequeReaderChanged", { espaceId });
  });
};

const findEspace = (store: Store, id: string | undefined) => {
  const espace = store(espaces).get(id);
  return orRefuse(espace?.actif ? espace : null, "Cet espace n’existe pas.", "espaceNotFound");
};

const toPublicProfile = (store: Store, espace: StoredEspace, utilisateurId: number) => {
  const { espaceId, verified, nom, sousDomaine, logoUrl, coverUrl, adresse, telephone, devise } = espace;
  const own = ownedBy(store, espaceId);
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
      .filter(({ codeModule, publier }) => publier && isModuleActive(own, codeModule))
      .map(({ codeModule, nomModule, maintenance }) => ({ code: codeModule, nom: nomModule, maintenance })),
    readerAccess: own(readers).find({ utilisateurId })?.status ?? "none",
    catalogueUrl: null,
    assistantAvailable: isModuleActive(own, "mediatheques"),
  };
};
