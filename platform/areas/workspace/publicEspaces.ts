/*
 * Lets a signed-in person search workspaces by name or distance, see their public profile, join
 * their media library and list the libraries already joined. The routes share a few helpers: one
 * selects the active workspaces whose library module is on, another reads the person's reader
 * status, and a third builds the profile from both kinds of facts. Joining is exported as a
 * function of its own, which needs only the store and the realtime service. A catalogue's address
 * is given only to active readers.
 */
import { espaces, type StoredEspace } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { isModuleActive, modules } from "@platform/core/modules";
import { ownedBy } from "@platform/core/own";
import { espaceOrigin } from "@platform/core/platformDomain";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import type { Services } from "@platform/core/services";
import type { Store } from "@platform/core/store";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { searchRows } from "@/core/values/searchRows";
import { announceToLibrary } from "../mediatheques/announce";
import { readers } from "../mediatheques/lecteurs/readers";
import { lieuRecords } from "./lieux";

type Position = { latitude: number; longitude: number };

/**
 * Both ends are accepted: `degrees(90)` allows -90 and 90 themselves.
 */
const degrees = (most: number) => v.pipe(v.number(), v.minValue(-most), v.maxValue(most));
const nearbyInput = v.object({
  latitude: degrees(90),
  longitude: degrees(180),
  radiusKm: v.pipe(v.number(), v.minValue(0), v.maxValue(100)),
});

/** What every signed-in person may see of a workspace, and reading its media library. */
export const publicEspaces: Area = ({ get, post }) => {
  get("/mediatheques/public-espaces", userScope, ({ store, utilisateur: { utilisateurId }, query }) => {
    // Only the exact text "true" narrows the search to media libraries. Any other value, or none,
    // searches all active workspaces.
    const listed = query.mediathequesOnly === "true" ? listLibraries(store) : store(espaces).where({ actif: true });
    // The sub-domain is the name as people type it in a hurry: without accents.
    return searchRows(listed, query.q, ({ nom, sousDomaine }) => [nom, sousDomaine.replaceAll("-", " ")]).map(
      (espace) => toPublicProfile(store, espace, utilisateurId),
    );
  });

  post("/mediatheques/public-espaces/nearby", userScope, ({ store, utilisateur: { utilisateurId }, body }) => {
    const { radiusKm, ...position } = parseInput(nearbyInput, body);
    // The filter has to come before the sort. A radius is at most 100, so it removes the infinite
    // distances of workspaces without a known position; two of those subtracted from each other
    // would give NaN and spoil the order.
    return listLibraries(store)
      .map((espace) => ({
        ...toPublicProfile(store, espace, utilisateurId),
        distanceKm: distanceTo(store, espace, position),
      }))
      .filter(({ distanceKm }) => distanceKm <= radiusKm)
      .sort((one, other) => one.distanceKm - other.distanceKm);
  });

  get("/mediatheques/public-espaces/:id", userScope, ({ store, params, utilisateur: { utilisateurId } }) =>
    toPublicProfile(store, findEspace(store, params.id), utilisateurId),
  );

  post("/mediatheques/public-espaces/:id/associate", userScope, (context) =>
    joinLibrary(context, findEspace(context.store, context.params.id), context.utilisateur.utilisateurId),
  );

  // Starts from the libraries that are open now, so one whose module has been switched off leaves
  // this list even while the person's reader record stays active.
  get("/mediatheques/client/catalogues", userScope, ({ store, utilisateur: { utilisateurId } }) =>
    listLibraries(store)
      .filter((espace) => readerAccessTo(store, espace, utilisateurId) === "active")
      .map(({ espaceId, nom, sousDomaine, logoUrl }) => ({ espaceId, nom, sousDomaine, logoUrl })),
  );
};

/** Makes a person a reader of the workspace's media library, unless its staff has ended that. */
export const joinLibrary = (
  { store, realtime }: Pick<Services, "store" | "realtime">,
  espace: StoredEspace,
  utilisateurId: number,
) => {
  const own = ownedBy(store, espace.espaceId);
  if (!isModuleActive(own, "mediatheques"))
    throw new Refusal(403, "moduleAccessDenied", "Cet espace n’a pas de médiathèque.");
  // Three outcomes follow: "revoked" is refused, "none" creates the record, and an existing reader
  // goes straight to the address. Joining twice therefore adds no second record and sends no
  // second announcement.
  const access = readerAccessTo(store, espace, utilisateurId);
  if (access === "revoked")
    throw new Refusal(403, "forbidden", "Votre accès a été retiré. Contactez l’espace pour le rétablir.");
  if (access === "none") {
    own(readers).add({ utilisateurId, status: "active" });
    announceToLibrary({ realtime, own }, "mediathequeReaderChanged");
  }
  return { catalogueUrl: catalogueUrlOf(espace) };
};

const findEspace = (store: Store, id: string | undefined) => {
  const espace = store(espaces).get(id);
  // An inactive workspace is refused just like an unknown id, so the answer doesn't tell them
  // apart.
  return orRefuse(espace?.actif ? espace : null, "Cet espace n’existe pas.", "espaceNotFound");
};

const listLibraries = (store: Store) =>
  store(espaces).where(({ actif, espaceId }) => actif && isModuleActive(ownedBy(store, espaceId), "mediatheques"));

/**
 * "none" stands for the absence of a reader record in this workspace; other values come from the
 * record's own status.
 */
const readerAccessTo = (store: Store, { espaceId }: StoredEspace, utilisateurId: number) =>
  ownedBy(store, espaceId)(readers).find({ utilisateurId })?.status ?? "none";

const catalogueUrlOf = ({ sousDomaine }: StoredEspace) =>
  `${espaceOrigin(sousDomaine)}/espace/mediatheques/catalogue-prive`;

/** In kilometres, as the crow flies, to the workspace's main address; infinite where its position isn't known. */
const distanceTo = (store: Store, { espaceId }: StoredEspace, from: Position) => {
  const place = ownedBy(store, espaceId)(lieuRecords).find({ principal: true });
  // Coordinates are compared with null rather than tested for truth, since 0 is a valid latitude
  // or longitude.
  if (!place || place.latitude === null || place.longitude === null) return Number.POSITIVE_INFINITY;
  const earthRadiusKm = 6371;
  const inRadians = (degrees: number) => (degrees * Math.PI) / 180;
  const [latitude, fromLatitude] = [inRadians(place.latitude), inRadians(from.latitude)];
  // The haversine formula, which needs its angles in radians. For two places on the same meridian,
  // one degree apart, the second term is 0 and the first is sin(0.5°)², about 0.000076, which the
  // last line turns into about 111.2 km.
  const halfChord =
    Math.sin((latitude - fromLatitude) / 2) ** 2 +
    Math.cos(latitude) * Math.cos(fromLatitude) * Math.sin(inRadians(place.longitude - from.longitude) / 2) ** 2;
  // Rounding can push the root slightly above 1 for opposite points of the globe. `asin` would
  // then give NaN, which fails every radius comparison.
  return 2 * earthRadiusKm * Math.asin(Math.min(1, Math.sqrt(halfChord)));
};

/**
 * Listed modules must be both published and active in this workspace. One under maintenance stays
 * in the list with its flag.
 */
const toPublicProfile = (store: Store, espace: StoredEspace, utilisateurId: number) => {
  const { espaceId, verified, nom, sousDomaine, logoUrl, coverUrl, adresse, telephone, devise } = espace;
  const own = ownedBy(store, espaceId);
  // Decides both the assistant and the catalogue's address: an active reader gets a null address
  // once the module is off.
  const hasLibrary = isModuleActive(own, "mediatheques");
  const readerAccess = readerAccessTo(store, espace, utilisateurId);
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
    readerAccess,
    catalogueUrl: hasLibrary && readerAccess === "active" ? catalogueUrlOf(espace) : null,
    assistantAvailable: hasLibrary,
  };
};
