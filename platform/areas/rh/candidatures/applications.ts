/*
 * Stores applications and is where they are added and moved from stage to stage. An application is
 * written in the recruiter's workspace but remembers the candidate's account, which is how both
 * sides find it. Status and history change together, so the last step of the history names the
 * current status.
 */
import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { collection, type RecordId, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { JsonValue } from "@/core/records/json";
import type { RhApplication, RhApplicationInput, RhApplicationStatus } from "@/modules/rh/records/application";
import type { StoredOffer } from "../offres/offers";

/** An application belongs to the workspace that recruits. */
export type StoredApplication = RhApplication & {
  espaceId: number;
  offerId: number;
  /** The candidate's account. */
  utilisateurId: number;
  createdAt: string;
};
export const applications = collection<StoredApplication>()("rhApplications", "id");

export const requireApplication = (own: Own, id: RecordId) =>
  own(applications).require(id, "Cette candidature n’existe pas.");

/**
 * Searches across workspaces, because a candidate's applications lie with the recruiters and not
 * in the candidate's own workspace.
 */
export const applicationsOf = (store: Store, utilisateurId: number) =>
  store.acrossEspaces(applications, (application) => application.utilisateurId === utilisateurId);

/**
 * Who applies and with what. The documents arrive already frozen, and a missing letter is null.
 */
type Candidacy = Pick<RhApplicationInput, "fullName" | "email" | "phone"> & {
  utilisateurId: number;
  cv: JsonValue;
  letter: JsonValue;
};

/** Adds an application to an offer of the workspace, with the documents as they are now. */
export const addApplication = (
  own: Own,
  { id: offerId, title: offerTitle, description }: StoredOffer,
  { cv, letter, ...candidate }: Candidacy,
  createdAt = now(),
) => {
  // Holds whatever became of the first application: even a rejected candidate cannot apply to the
  // same offer again.
  if (own(applications).find({ offerId, utilisateurId: candidate.utilisateurId }))
    throw new Refusal(409, "conflict", "Vous avez déjà envoyé une candidature à cette offre.");
  // Title, description and documents are copied, so later changes to the offer or the CV do not
  // alter what was applied for and with what.
  return own(applications).add({
    ...candidate,
    offerId,
    offerTitle,
    status: "received",
    offerSnapshot: { description },
    cvSnapshot: { content: cv },
    letterSnapshot: letter === null ? null : { contenu: letter },
    interviews: [],
    history: [{ id: 1, createdAt, toStatus: "received", note: "" }],
    createdAt,
  });
};

/** Records a step of the recruitment. */
export const moveApplication = (own: Own, id: number, status: RhApplicationStatus, note: string, createdAt = now()) => {
  // Reads the history afresh, so a step written a moment ago is kept. The first step has id 1, so
  // the next gets 2. Whether the stage may follow is for the caller to check.
  const { history } = requireApplication(own, id);
  const step = { id: history.length + 1, createdAt, toStatus: status, note };
  return own(applications).change(id, { status, history: [...history, step] });
};
