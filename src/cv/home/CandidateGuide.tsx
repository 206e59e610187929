/*
 * Renders the static advice at the foot of the landing page: three numbered steps for preparing an
 * application, then two frequent questions. It fetches nothing and holds no state, and its links
 * lead to the import page, the model catalogue, two model previews and the chooser for imports.
 * The layout follows the width of an ancestor container through the @ variants, so it needs one
 * above it, which the landing page supplies.
 */
import type { PropsWithChildren } from "react";
import { cvImportPath, cvModelsPath } from "@/core/navigation/appPaths";
import { GuideSection, GuideTopic, TextLink } from "../catalogue/guideParts";
import { getPublicModelPreviewHref } from "../catalogue/publicModels";
import { importIntentPath } from "./intentCards";

export const CandidateGuide = () => (
  <>
    <GuideSection
      eyebrow="Préparer sa candidature"
      title="Créer un CV en ligne, étape par étape"
      text="Un CV professionnel permet de comprendre votre profil en quelques instants. Avec TASMIO, vous préparez votre CV, choisissez un modèle de présentation et complétez votre candidature par une lettre de motivation ou une demande d’emploi."
    >
      <ol className="grid @4xl:grid-cols-3 gap-x-8 gap-y-6">
        <Step number={1} title="Créer un CV ou reprendre un document existant">
          Commencez un nouveau CV dans l’assistant, ou{" "}
          <TextLink href={`${cvImportPath}?kind=cv`}>importez votre CV existant</TextLink> pour en reprendre le contenu
          dans l’éditeur.
        </Step>
        <Step number={2} title="Choisir la présentation adaptée à votre profil">
          Explorez les <TextLink href={cvModelsPath}>modèles de CV</TextLink>, comparez leurs mises en page et consultez
          leurs aperçus avant de retenir un style.
        </Step>
        <Step number={3} title="Personnaliser chaque document de candidature">
          Présentez vos expériences, vos formations et vos compétences, puis préparez une lettre ou une demande adaptée
          au poste et à son destinataire.
        </Step>
      </ol>
    </GuideSection>
    <GuideSection title="Questions fréquentes sur les modèles TASMIO">
      <ul className="grid @2xl:grid-cols-2 gap-4">
        <li className="card">
          <GuideTopic title={"Quelle différence entre une lettre de motivation et une demande d’emploi\u00a0?"}>
            La lettre explique votre intérêt pour un poste et relie vos compétences aux besoins de l’employeur, tandis
            que la demande formalise la sollicitation d’un emploi. TASMIO propose des{" "}
            <TextLink href={getPublicModelPreviewHref("lettre-classique")}>modèles de lettres</TextLink> et des{" "}
            <TextLink href={getPublicModelPreviewHref("demande-classique")}>modèles de demandes</TextLink> distincts.
          </GuideTopic>
        </li>
        <li className="card">
          <GuideTopic title={"Peut-on modifier un document après l’avoir importé\u00a0?"}>
            Oui. L’importation reprend le contenu de votre document pour que vous puissiez l’adapter dans l’éditeur.{" "}
            <TextLink href={importIntentPath}>Choisir un document à importer</TextLink>
          </GuideTopic>
        </li>
      </ul>
    </GuideSection>
  </>
);

const Step = ({ number, title, children }: PropsWithChildren<{ number: number; title: string }>) => (
  <li className="flex @4xl:flex-col gap-3">
    <span
      aria-hidden
      className="grid size-8 shrink-0 place-items-center rounded-full bg-accent font-semibold text-on-accent"
    >
      {number}
    </span>
    <GuideTopic title={title}>{children}</GuideTopic>
  </li>
);
