/*
 * Brings together the explanation of the verification, the status card and the sending form. The
 * page itself only checks that the person has some right here; the form then hides itself from
 * those who may not manage the verification.
 */
import { PageRefusedError } from "@/core/navigation/routes/routeErrors";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { EspaceVerificationForm } from "./EspaceVerificationForm";
import { EspaceVerificationStatusCard } from "./EspaceVerificationStatusCard";

const EspaceVerificationPage = () => {
  const may = useMay();
  // Either right is enough: a reader comes for the status, a manager to send a request. With
  // neither, the error is thrown during rendering, so nothing of the page appears and the nearest
  // error boundary takes over. Requiring both rights would shut out roles that hold just one.
  if (!may("espace.verification.read") && !may("espace.verification.manage")) throw new PageRefusedError();
  return (
    <PageHeader
      titre="Vérification de l’espace"
      infos="Confirmez les informations de l’établissement et consultez le résultat selon les permissions de votre rôle."
    >
      <div className="flex max-w-200 flex-col gap-6">
        <p>
          Faites reconnaître officiellement votre établissement sur Brevantil. La vérification de vos informations
          légales et de vos justificatifs permet de confirmer son authenticité et de renforcer la confiance de vos
          clients et visiteurs.
        </p>
        <p>
          Renseignez les informations et ajoutez les justificatifs. La demande passe ensuite en cours d’examen. Les
          rôles autorisés peuvent consulter ici le statut et le motif d’un refus.
        </p>
        <EspaceVerificationStatusCard showAction={false} />
        <EspaceVerificationForm />
        <p className="text-muted text-sm">
          Les informations et justificatifs sont transmis à Brevantil. La{" "}
          <WorkspaceLink href="/politique-confidentialite" className="underline">
            politique de confidentialité
          </WorkspaceLink>{" "}
          précise qui peut accéder aux données, les prestataires utilisés et les règles de conservation. Consultez aussi
          les{" "}
          <WorkspaceLink href="/conditions-utilisation" className="underline">
            conditions d’utilisation
          </WorkspaceLink>
          .
        </p>
      </div>
    </PageHeader>
  );
};

export default EspaceVerificationPage;
