/*
 * Shows a signed-in person the state of their identity check and, when one may be sent, the form
 * for it. The query holds the state: undefined until it is known, null without a request,
 * otherwise the record with its status. VerificationState reads that record, while
 * VerificationForm appears only for null or a refusal. What the form sends back is written into
 * the same cache entry, so a successful request moves the page from form to pending status without
 * another read. On a tenant's subdomain none of this is mounted and a redirect takes its place.
 */
import { useQueryClient } from "@tanstack/react-query";
import { IdCard } from "lucide-react";
import { useState } from "react";
import { utilisateursApi } from "@/core/api/utilisateursApi";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { Link } from "@/core/navigation/Link";
import type { UtilisateurVerification } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { QueryView } from "@/ui/data/QueryView";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { StateCard } from "../../StateCard";
import { EspaceProfileRedirect } from "../EspaceProfileRedirect";
import { VerificationForm } from "./VerificationForm";
import { VerificationState } from "./VerificationState";

/** Where a person proves who they are, and reads what became of it. */
const PersonalVerificationPage = () => {
  // Both hooks run before the first return, so their order stays the same on either kind of host.
  // Without a user the last return gives back the empty value itself, and nothing is drawn.
  const { utilisateur } = useAuth();
  if (useTenantSubdomain() !== null) return <EspaceProfileRedirect label="Ouverture du profil de l’espace" />;
  return utilisateur && <PersonalVerification utilisateurId={utilisateur.utilisateurId} />;
};

export default PersonalVerificationPage;

const noRequest = (
  <StateCard icon={IdCard} title="Aucune demande">
    <p className="text-muted">Aucune demande de vérification personnelle n’a encore été envoyée.</p>
  </StateCard>
);

const privacyNote = (
  <p className="text-muted text-sm">
    Vos documents sont transmis à Brevantil pour cette vérification. La{" "}
    <Link href="/politique-confidentialite" className="underline">
      politique de confidentialité
    </Link>{" "}
    précise qui peut accéder aux données, les prestataires utilisés et les règles de conservation. Consultez aussi les{" "}
    <Link href="/conditions-utilisation" className="underline">
      conditions d’utilisation
    </Link>
    .
  </p>
);

/**
 * Takes the id as a plain number, so the query below never has to deal with a missing user.
 */
const PersonalVerification = ({ utilisateurId }: { utilisateurId: number }) => {
  const queryClient = useQueryClient();
  // The id is part of the key, so that one person's cached answer is not shown to another who
  // signs in. The form receives the same key for its reload.
  const queryKey = ["utilisateur", utilisateurId, "verification"];
  // The two events are the outcomes of an examination, which is decided elsewhere while this page
  // may stay open.
  const query = useLiveQuery(queryKey, utilisateursApi.getVerification, {
    refreshOn: ["compte:verification:approved", "compte:verification:rejected"],
  });
  const { data: verification, error } = query;
  // Lives only as long as this component: after a reload the status card alone tells that a
  // request is pending.
  const [isSent, setSent] = useState(false);

  // The cache is what removes the form: once the record in it is pending, the condition on the
  // form fails. The flag only adds the confirmation.
  const showSent = (sent: UtilisateurVerification) => {
    queryClient.setQueryData(queryKey, sent);
    setSent(true);
  };
  // The form tests for null and not for a falsy value, because undefined means that the state is
  // still loading or could not be read, and a second request must not be offered then. The
  // confirmation also asks for the pending status: if a refusal arrives later, isSent is still
  // true, but the message goes and the form returns.
  return (
    <PageHeader
      titre="Vérification personnelle"
      infos="Cette démarche permet à Brevantil de confirmer l’identité associée à votre compte à partir des justificatifs transmis. Après l’envoi, la demande passe en cours d’examen. Son statut et, en cas de refus, le motif seront consultables ici. Une demande refusée peut être envoyée à nouveau après correction."
    >
      <div className="flex flex-col gap-6">
        <section className="flex flex-col gap-4">
          <SectionHeader
            titre="État de votre demande"
            infos={
              error
                ? "Le statut de la demande n’a pas pu être chargé."
                : "Consultez ici le statut et, en cas de refus, son motif."
            }
          />
          <QueryView
            query={query}
            loading="Chargement de la vérification"
            skeleton={<ListSkeleton rows={2} />}
            failure="Le chargement de la vérification a échoué."
          >
            {(loaded) => (loaded ? <VerificationState verification={loaded} /> : noRequest)}
          </QueryView>
        </section>
        {isSent && verification?.status === "pending" && (
          <p role="status" className="rounded-control bg-accent-soft p-3">
            Votre demande a bien été envoyée. Vous pourrez consulter son état sur cette page.
          </p>
        )}
        {(verification === null || verification?.status === "rejected") && (
          <VerificationForm queryKey={queryKey} onSent={showSent} />
        )}
        {/* Not before it is known whether the form stands above it. */}
        {!query.isLoading && privacyNote}
      </div>
    </PageHeader>
  );
};
