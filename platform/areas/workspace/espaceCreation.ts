/*
 * Lets a signed-in person preview a subdomain, make a workspace and hear once that it is ready.
 * The POST hands checked input to `createEspace`, then reports the result in two ways: an event to
 * the person's connections, and a record in `untoldCreations`. The creation-operation route later
 * reads that record and deletes it.
 */
import { randomUUID } from "node:crypto";
import type { Area } from "@platform/core/area";
import { userScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { deviseSchema, type LieuInput, lieuInputSchema } from "@/core/records/espaceInputs";
import { parseInput, requiredText } from "@/core/records/inputs";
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
  createdEspaceId: number;
};
/**
 * Keyed by the person, so there is one waiting record for each of them, whatever the number of
 * workspaces they make.
 */
const untoldCreations = collection<CreationOperation>()("untoldCreations", "utilisateurId");

const creationInput = v.object({
  nom: requiredText(180),
  telephone: requiredText(64),
  fuseauHoraire: requiredText(64),
  devise: deviseSchema,
  lieuPrincipal: v.looseObject({}),
});

/** Making a workspace. */
export const espaceCreation: Area = ({ get, post }) => {
  get("/espaces/sous-domaine", userScope, ({ store, query }) => previewSousDomaine(store, query.nom ?? ""));

  post("/espaces", userScope, ({ store, realtime, utilisateur: { utilisateurId }, body }) => {
    const startedAt = now();
    const input = parseInput(creationInput, body);
    // Spread last, so these nulls win over whatever the client sent: no place or colleague of the
    // new workspace can be referred to yet.
    const unset = { parentId: null, responsableUtilisateurId: null } satisfies Partial<LieuInput>;
    // The loose object above let the place's fields through unchecked; this second parse is what
    // validates them.
    const lieuPrincipal = parseInput(lieuInputSchema, { ...input.lieuPrincipal, ...unset });
    const { espace, membre } = createEspace(store, utilisateurId, { ...input, lieuPrincipal });
    const { espaceId, nom } = espace;
    const operation = { operationId: randomUUID(), nom, status: "completed", startedAt, finishedAt: now() } as const;
    store(untoldCreations).put({ ...operation, utilisateurId, createdEspaceId: espaceId });
    realtime.toUser(utilisateurId, "espace:creationChanged", { ...operation, espaceId });
    return toContexte(store, espace, membre);
  });

  get("/espaces/creation-operation", userScope, ({ store, utilisateur: { utilisateurId } }) => {
    // Reading consumes the record: the next call answers null until another workspace is made.
    const creation = store(untoldCreations).get(utilisateurId);
    if (!creation) return null;
    store(untoldCreations).remove(utilisateurId);
    const { createdEspaceId, ...operation } = creation;
    return { ...operation, espaceId: createdEspaceId };
  });
};
