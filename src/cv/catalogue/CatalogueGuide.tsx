/*
 * Renders the static advice block of the model catalogue: four topics that link to model previews,
 * beside a card with last checks and a button to start a document. It takes no props and holds no
 * state, so a search on the page leaves it unchanged. Layout and link style come from guideParts,
 * and preview addresses are built from model ids.
 */
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { CheckList, GuideSection, GuideTopic, TextLink } from "./guideParts";
import { getPublicModelPreviewHref as previewOf } from "./publicModels";

/**
 * CheckList uses each sentence as its React key, so the sentences must differ from one another.
 */
const lastChecks = [
  "Vérifiez vos coordonnées, les dates et les intitulés de postes.",
  "Privilégiez les expériences et compétences liées à l’emploi recherché.",
  "Relisez l’orthographe et adaptez le texte au destinataire.",
];

export const CatalogueGuide = () => (
  <GuideSection
    eyebrow="Conseils pour choisir un modèle"
    title={"Quel modèle de CV, lettre ou demande d’emploi choisir\u00a0?"}
    text="Une bonne présentation facilite la lecture de votre parcours et convient au type de document que vous envoyez. Comparez les aperçus : un modèle sobre ne répond pas aux mêmes besoins qu’un modèle plus graphique."
  >
    <div className="grid @4xl:grid-cols-[2fr_1fr] items-start gap-8">
      <div className="grid @xl:grid-cols-2 gap-x-8 gap-y-6">
        <GuideTopic title="Pour un CV classique et une candidature formelle">
          Le <TextLink href={previewOf("classique")}>CV Classique</TextLink> privilégie une présentation traditionnelle,
          le <TextLink href={previewOf("ats")}>CV ATS</TextLink> une hiérarchie de rubriques sobre et lisible. Le choix
          d’un modèle ne garantit pas à lui seul la compatibilité avec tous les logiciels de recrutement.
        </GuideTopic>
        <GuideTopic title="Pour mettre en valeur un parcours professionnel">
          Le <TextLink href={previewOf("timeline")}>CV Timeline</TextLink> jalonne votre chronologie de repères visuels.
          Le <TextLink href={previewOf("signature")}>CV Signature</TextLink> donne plus de poids au bloc d’identité, en
          haut de la page.
        </GuideTopic>
        <GuideTopic title="Pour rédiger une lettre de motivation">
          La <TextLink href={previewOf("lettre-classique")}>lettre Classique</TextLink> adopte un registre formel, la{" "}
          <TextLink href={previewOf("lettre-moderne")}>lettre Moderne</TextLink> un en-tête plus structuré. Dans les
          deux cas, adaptez vos arguments au poste et à l’employeur.
        </GuideTopic>
        <GuideTopic title="Pour présenter une demande d’emploi">
          Comparez la <TextLink href={previewOf("demande-classique")}>demande Classique</TextLink> et la{" "}
          <TextLink href={previewOf("demande-moderne")}>demande Moderne</TextLink>, puis retenez celle qui convient le
          mieux à votre destinataire.
        </GuideTopic>
      </div>
      <div className="card flex flex-col gap-4">
        <h3 className="font-semibold text-lg">Avant de finaliser votre candidature</h3>
        <CheckList items={lastChecks} />
        <WorkspaceLink href="/espace/tasmio?intent=create" className="btn-principal">
          Créer mon document
        </WorkspaceLink>
      </div>
    </div>
  </GuideSection>
);
