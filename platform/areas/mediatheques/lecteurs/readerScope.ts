import { espaces, type StoredEspace } from "@platform/core/accounts";
import { isModuleActive, refuseMaintenance } from "@platform/core/modules";
import { type Own, ownedBy } from "@platform/core/own";
import { espaceOrigin } from "@platform/core/platformDomain";
import { Refusal } from "@platform/core/refusal";
import { type Scope, type UserCaller, userScope } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import type { FastifyRequest } from "fastify";
import { readers } from "./readers";

export type ReaderCaller = UserCaller & { espace: StoredEspace; own: Own };

type FindEspace = (store: Store, request: FastifyRequest) => StoredEspace | undefined;

/** An active reader of a library. They needn't be a member of its workspace. */
const readerOf =
  (findEspace: FindEspace): Scope<ReaderCaller> =>
  (request, services) => {
    refuseMaintenance(services.store, "mediatheques");
    const caller = userScope(request, services);
    const espace = findEspace(services.store, request);
    const own = ownedBy(services.store, espace?.espaceId ?? 0);
    const reader = own(readers).find({ utilisateurId: caller.utilisateur.utilisateurId });
    if (reader?.status === "revoked")
      throw new Refusal(403, "forbidden", "Votre accès a été retiré. Contactez la médiathèque pour le rétablir.");
    if (!espace?.actif || !reader || !isModuleActive(own, "mediatheques"))
      throw new Refusal(403, "forbidden", "Cette médiathèque est réservée à ses lecteurs autorisés.");
    return { ...caller, espace, own };
  };

/** Reads the library on whose host the application stands. */
export const readerScope = readerOf((store, { headers }) =>
  store(espaces).find(({ sousDomaine }) => espaceOrigin(sousDomaine) === headers["x-brevantil-application-origin"]),
);

/** Reads the library of the workspace that the header names, wherever the application stands. */
export const espaceReaderScope = readerOf((store, { headers }) =>
  store(espaces).get(headers["x-espace-id"]?.toString()),
);
