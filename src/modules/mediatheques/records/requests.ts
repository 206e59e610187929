import * as v from "valibot";
import type { Words } from "@/core/values/words";
import {
  type CatalogueItem,
  type CatalogueReference,
  catalogueReference,
  type MediathequeImageSource,
} from "./catalogue";

export const requestStatusWords = {
  received: ["Reçue", "warning"],
  confirmed: ["Confirmée", "info"],
  preparing: ["En préparation", "info"],
  ready: ["Disponible", "info"],
  delivered: ["Remise", "good"],
  cancelled: "Annulée",
} satisfies Words;
export type MediathequeRequestStatus = keyof typeof requestStatusWords;

/** The step that follows; null where nothing does, and where the request can't be cancelled any more. */
export const nextRequestStatus: Record<MediathequeRequestStatus, MediathequeRequestStatus | null> = {
  received: "confirmed",
  confirmed: "preparing",
  preparing: "ready",
  ready: "delivered",
  delivered: null,
  cancelled: null,
};

/** `acquisition`: the library doesn't have the works yet; `transfer`: they are on one of its computers. */
export const mediathequeRequestKinds = ["acquisition", "transfer"] as const;
export type MediathequeRequestKind = (typeof mediathequeRequestKinds)[number];

export const requestKindWords = {
  acquisition: "Acquisition",
  transfer: "Transfert",
} satisfies Words<MediathequeRequestKind>;

/** A reader's request for works. */
export type MediathequeRequest = {
  id: number;
  utilisateurId: number;
  /** Null until the staff has qualified it. */
  kind: MediathequeRequestKind | null;
  status: MediathequeRequestStatus;
  items: (CatalogueReference & { titrePrincipal: string })[];
  createdAt: string;
};

/** A work that readers asked for and the workspace doesn't hold. */
export type AcquisitionSuggestion = CatalogueReference & { titrePrincipal: string };

/** Somebody whom the staff lets consult the private catalogue, or did. */
export type MediathequeReader = { utilisateurId: number; nom: string | null; prenom: string | null; active: boolean };

/** The library that the person reads. */
export type ReaderContext = { espaceId: number; nom: string };

export type ReaderDiscoverQuery = { mode: "search"; query: string; groupe: null; year: null; page: number };
export type ReaderDiscoverResult = { items: CatalogueItem[]; totalPages: number };

export const selectionChange = v.object({ reference: catalogueReference, add: v.boolean() });

/** The works that a reader is about to ask for. */
export type ReaderSelection = {
  items: Pick<CatalogueItem, "entityType" | "entityId" | "titrePrincipal" | "anneeSortie" | "groupe">[];
};

export type ReaderWorkDetails = {
  content: CatalogueItem;
  metadata: {
    imageUrl: string | null;
    imageSource: MediathequeImageSource | null;
    synopsis: string;
    genres: string[];
  } | null;
  /** Works that this library holds. */
  similar: CatalogueItem[];
};
