/*
 * Shows one application in full: contact details, the offer, CV and letter kept with it, then
 * decisions, interviews, hiring and history. The page component takes the id from the route and
 * loads the record, and `Application` draws it once loaded. The status and the person's rights
 * decide which panels appear. The note lives above the decision panel and the interview form, so
 * one text serves whichever of them is sent.
 */
import { UserX } from "lucide-react";
import { type PropsWithChildren, useState } from "react";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { wordOf } from "@/core/values/words";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { useMay } from "@/core/workspace/useMay";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDateTime } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { type RhApplication, rhApplicationStatusLabels, rhDecisions } from "../records/application";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { DecisionPanel } from "./DecisionPanel";
import { HireForm } from "./HireForm";
import { InterviewForm } from "./InterviewForm";
import { RhSnapshotView } from "./RhSnapshotView";

const RhApplicationDetailPage = () => {
  const id = useRouteId();
  // Without an id there is a null in place of the loader, and the branch below shows the empty
  // state instead of the query.
  const application = useRhData(`applications/${id}`, id ? () => rhApi.application(id) : null);
  // Until the data arrives, the empty object leaves `status` undefined: the title reads
  // "Candidature" and the line under it has nothing to show.
  const { fullName = "Candidature", offerTitle, status } = application.data ?? {};
  return (
    <PageHeader titre={fullName} infos={status && `${offerTitle} · ${wordOf(rhApplicationStatusLabels, status)}`}>
      {id ? (
        <QueryView query={application} loading="Chargement de la candidature" errorTitle="Candidature indisponible">
          {(data) => <Application application={data} />}
        </QueryView>
      ) : (
        <EmptyState icon={UserX} titre="Candidature indisponible" text="Choisissez une candidature dans la liste." />
      )}
    </PageHeader>
  );
};

/**
 * The decision panel appears while the status still has decisions to offer, the interview form at
 * "shortlisted" or "interview", and the hiring form at "accepted". These three need the right to
 * manage applications, and hiring also needs the right to manage employees. Without those rights,
 * the documents, interviews and history can still be read.
 */
const Application = ({ application }: { application: RhApplication }) => {
  const { id, email, phone, offerTitle, status, offerSnapshot, cvSnapshot, letterSnapshot, interviews, history } =
    application;
  const may = useMay();
  // Used for both the interviews and the history, so that their times can be compared.
  const timeZone = useTimeZone();
  const mayManage = may("rh.applications.manage");
  // Also sent as the notes of an interview.
  const [note, setNote] = useState("");
  // Once sent, it stays in its field.
  const sentNotes = [...history.map((step) => step.note), ...interviews.map(({ notes }) => notes), ""];
  // The note counts as unsaved unless its trimmed text is already that of a history step or an
  // interview. The "" at the end of the list makes a blank field count as saved. Once the loaded
  // history holds "Bon profil", leaving with that text asks nothing, but adding a word makes it
  // unsaved again.
  useUnsavedWork(() => !sentNotes.includes(note.trim()));

  return (
    <div className="flex flex-col gap-4">
      <p className="wrap-anywhere">{[email, phone].filter(Boolean).join(" · ")}</p>
      <div className="flex flex-col gap-2">
        <Document title="Offre au moment de la candidature">
          <p className="wrap-anywhere whitespace-pre-line">{offerSnapshot.description}</p>
        </Document>
        <Document title="CV transmis — contenu conservé" isOpen>
          <RhSnapshotView value={cvSnapshot.content} />
        </Document>
        {letterSnapshot && (
          <Document title="Lettre transmise">
            <RhSnapshotView value={letterSnapshot.contenu} />
          </Document>
        )}
      </div>
      {mayManage && rhDecisions[status].length > 0 && (
        <DecisionPanel id={id} status={status} note={note} onNoteChange={setNote} />
      )}
      {mayManage && (status === "shortlisted" || status === "interview") && <InterviewForm id={id} notes={note} />}
      {interviews.length > 0 && (
        <section>
          <h2 className="mb-2 font-semibold text-lg">Entretiens</h2>
          <ul className="flex flex-col gap-1">
            {interviews.map(({ id, scheduledAt, lieuNom, location, notes }) => (
              <li key={id} className="wrap-anywhere">
                {[formatDateTime(scheduledAt, { timeZone }), lieuNom, location, notes].filter(Boolean).join(" · ")}
              </li>
            ))}
          </ul>
        </section>
      )}
      {status === "accepted" && mayManage && may("rh.employees.manage") && <HireForm id={id} offerTitle={offerTitle} />}
      <section>
        <h2 className="mb-2 font-semibold text-lg">Historique du recrutement</h2>
        <ol className="flex flex-col gap-3 border-line border-l-2 pl-4">
          {history.map(({ id, createdAt, toStatus, note }) => (
            <li key={id}>
              <span className="text-muted text-sm">
                {formatDateTime(createdAt, { timeZone })} · {wordOf(rhApplicationStatusLabels, toStatus)}
              </span>
              {note && <p className="wrap-anywhere whitespace-pre-line">{note}</p>}
            </li>
          ))}
        </ol>
      </section>
    </div>
  );
};

/**
 * Folding is left to the browser's `details` element, without React state. `isOpen` sets how the
 * block starts, folded when omitted. As that prop stays the same between renders, typing a note
 * does not undo what the reader folded or opened. The name hides the DOM's global `Document` in
 * this module.
 */
const Document = ({ title, isOpen, children }: PropsWithChildren<{ title: string; isOpen?: boolean }>) => (
  <details open={isOpen} className="card">
    <summary className="justify-between font-semibold">{title}</summary>
    <div className="mt-3">{children}</div>
  </details>
);

export default RhApplicationDetailPage;
