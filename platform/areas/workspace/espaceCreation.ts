import { randomUUID } from "node:crypto";
import type { Area } from "@platform/core/area";
import { currencyCode, requiredText } from "@platform/core/form";
import { userScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import { lieuInputSchema } from "@/core/records/lieu";
import { createEspace } from "./createEspace";
import { toContexte } from "./espaces";
import { previewSousDomaine } from "./sousDomaine";

/** What the list of workspaces tells its reader once: that a new one is ready. */
type CreationOperation = {
  utilisateurId: number;
  operationId: string;
  nom: string;
  status: "completed";
  startedAt: string;
  finishedAt: string;
  espaceId: number;
};
const untoldCreations = collection<CreationOperation>()("untoldCreations", "utilisateurId");

/** Making a workspace. */
export const espaceCreation: Area = ({ get, post }) => {
  get("/espaces/sous-domaine", userScope, ({ store, query }) => previewSousDomaine(store, query.nom ?? ""));

  post("/espaces", userScope, ({ store, realtime, utilisateur: { utilisateurId }, body }) => {
    const startedAt = now();
    const { espace, membre } = store.atomically(() =>
      createEspace(store, utilisateurId, {
        nom: requiredText(body, "nom", 180),
        telephone: requiredText(body, "telephone", 64),
        fuseauHoraire: requiredText(body, "fuseauHoraire", 64),
        devise: currencyCode(body, "devise"),
        lieuPrincipal: lieuInputSchema.parse({
          ...Object(body.lieuPrincipal),
          parentId: null,
          responsableUtilisateurId: null,
        }),
      }),
    );
    const { espaceId, nom } = espace;
    const operation = {
      operationId: randomUUID(),
      nom,
      status: "completed",
      startedAt,
      finishedAt: now(),
      espaceId,
    } as const;
    store(untoldCreations).add({ utilisateurId, ...operation });
    realtime.toUser(utilisateurId, "espace:creationChanged", operation);
    return toContexte(store, espace, membre);
  });

  get("/espaces/creation-operation", userScope, ({ store, utilisateur: { utilisateurId } }) => {
    const creation = store(untoldCreations).get(utilisateurId);
    if (!creation) return null;
    store(untoldCreations).remove(utilisateurId);
    return creation;
  });
};
