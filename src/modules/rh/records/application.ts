import * as v from "valibot";
import { emailFormat, fullDate, recordId, requiredId, requiredText, trimmedText } from "@/core/records/inputs";
import type { JsonValue } from "@/core/records/json";
import type { Words } from "@/core/values/words";

export const rhApplicationStatusLabels = {
  received: ["Reçue", "warning"],
  shortlisted: ["Présélection", "info"],
  interview: ["Entretien", "info"],
  accepted: ["Retenue", "good"],
  rejected: "Refusée",
  hired: ["Embauchée", "good"],
} satisfies Words;
export type RhApplicationStatus = keyof typeof rhApplicationStatusLabels;

export type RhInterview = {
  id: number;
  scheduledAt: string;
  /** A place or a meeting link. */
  location: string;
  lieuNom: string | null;
  notes: string;
};

/** An application, with the documents as they were when the candidate sent them. */
export type RhApplication = {
  id: number;
  fullName: string;
  email: string;
  phone: string;
  offerTitle: string;
  status: RhApplicationStatus;
  offerSnapshot: { description: string };
  cvSnapshot: { content: JsonValue };
  letterSnapshot: { contenu: JsonValue } | null;
  interviews: RhInterview[];
  history: { id: number; createdAt: string; toStatus: string; note: string }[];
};

/** An application in the list, without its documents, which can weigh megabytes. */
export type RhApplicationSummary = Pick<RhApplication, "id" | "fullName" | "offerTitle" | "status">;

/** What the staff may decide from the page; an interview and a hiring have their own forms. */
export const rhDecisions: Record<RhApplicationStatus, readonly { label: string; status: RhDecisionInput["status"] }[]> =
  {
    received: [
      { label: "Présélectionner", status: "shortlisted" },
      { label: "Refuser", status: "rejected" },
    ],
    shortlisted: [
      { label: "Retenir", status: "accepted" },
      { label: "Refuser", status: "rejected" },
    ],
    interview: [
      { label: "Retenir", status: "accepted" },
      { label: "Refuser", status: "rejected" },
    ],
    accepted: [{ label: "Refuser", status: "rejected" }],
    rejected: [],
    hired: [],
  };

export const rhDecisionInput = v.object({
  status: v.picklist(["shortlisted", "accepted", "rejected"]),
  note: requiredText(5000, "Indiquez le motif de la décision."),
});
export type RhDecisionInput = v.InferOutput<typeof rhDecisionInput>;

const missingMoment = "Saisissez une date et une heure.";
export const rhInterviewInput = v.object({
  scheduledAt: v.pipe(v.string(missingMoment), v.isoTimestamp(missingMoment)),
  location: requiredText(500),
  lieuId: v.nullable(recordId()),
  notes: trimmedText(5000),
});
export type RhInterviewInput = v.InferOutput<typeof rhInterviewInput>;

export const rhHireInput = v.object({
  jobTitle: requiredText(200),
  department: requiredText(200),
  startedOn: fullDate,
  reuseCandidateIdentity: v.literal(true),
});
export type RhHireInput = v.InferOutput<typeof rhHireInput>;

/** What a candidate may send: the CVs and letters saved in their workspace. */
export type RhCandidateDocuments = {
  /** With the name of the person whose CV it is: a workspace may write them for several people. */
  cvs: { id: number; title: string | null; fullName: string }[];
  /** With what tells apart the letters that are all called the same. */
  letters: { id: number; title: string | null; company: string; subject: string; date: string }[];
};

export type RhCandidateApplication = {
  id: number;
  offerId: number;
  offerTitle: string;
  status: RhApplicationStatus;
  createdAt: string;
};

/** What anybody may know of an offer before applying. */
export type RhPublicOffer = { id: number; title: string; companyName: string };

export const rhApplicationInput = v.object({
  cvId: requiredId("Choisissez le CV à transmettre."),
  letterId: v.nullable(recordId()),
  fullName: requiredText(200),
  email: v.pipe(requiredText(254), emailFormat),
  phone: trimmedText(40),
  consent: v.literal(true, "Acceptez la transmission de vos documents pour postuler."),
});
export type RhApplicationInput = v.InferOutput<typeof rhApplicationInput>;
