/*
 * Renders the explanatory part under a model's preview: its strengths, its uses, a way to start a
 * document from it, and links to related models. The texts come from the catalogue entry, apart
 * from a few sentences chosen here by document type. Related entries are computed from the
 * catalogue at render time, and each becomes a card that leads to that model's own preview.
 */
import { cvModelsPath } from "@/core/navigation/appPaths";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { getDocumentTypeLabel } from "@/documents/records/createDocument";
import { CheckList, GuideSection, GuideTopic } from "../guideParts";
import { ModelPicture } from "../ModelPicture";
import {
  getPublicModelCreateHref,
  getPublicModelPreviewHref,
  getRelatedPublicModels,
  type PublicModelEntry,
} from "../publicModels";

export const PublicModelGuide = ({ model }: { model: PublicModelEntry }) => (
  <div className="flex flex-col gap-12 border-line border-t py-8">
    <GuideSection
      eyebrow="Guide du modèle TASMIO"
      title={`${model.pageTitle}\u00a0: présentation et usages`}
      text={model.introduction}
    >
      <div className="grid @2xl:grid-cols-2 gap-4">
        <div className="card flex flex-col gap-3">
          <h3 className="font-semibold">Les atouts de cette présentation</h3>
          <CheckList items={model.highlights} />
        </div>
        <div className="card flex flex-col gap-4">
          <GuideTopic title={"Pour quels profils et candidatures\u00a0?"}>{model.usage}</GuideTopic>
          <GuideTopic title={"Comment personnaliser ce modèle\u00a0?"}>
            {model.type === "cv"
              ? "Renseignez vos coordonnées, vos expériences, vos formations et vos compétences, puis adaptez les rubriques et la présentation à l’emploi visé."
              : "Adaptez l’objet, les informations du destinataire, les arguments de votre candidature et la formule de politesse avant de finaliser votre document."}
          </GuideTopic>
        </div>
      </div>
      <div className="flex @max-xl:flex-col gap-3 text-center">
        <WorkspaceLink href={getPublicModelCreateHref(model)} className="btn-principal">
          {model.type === "cv"
            ? "Créer mon CV avec ce modèle"
            : `Rédiger ma ${getDocumentTypeLabel(model.type).toLowerCase()} avec ce modèle`}
        </WorkspaceLink>
        <WorkspaceLink href={cvModelsPath} className="btn-blanc">
          Comparer tous les modèles
        </WorkspaceLink>
      </div>
    </GuideSection>
    <GuideSection
      title="D’autres modèles de CV, lettres et demandes à découvrir"
      text="Comparez les présentations avant de créer votre document. Chaque aperçu utilise des informations de démonstration."
    >
      <ul className="grid @2xl:grid-cols-2 @5xl:grid-cols-3 gap-4">
        {getRelatedPublicModels(model).map((related) => (
          <li key={related.id}>
            <RelatedModelLink model={related} />
          </li>
        ))}
      </ul>
    </GuideSection>
  </div>
);

/**
 * Picture and texts sit inside a single link, so the whole card is clickable. The address uses
 * `id` and not `model`, since a style name can be shared between types: "moderne" is the CV and
 * "lettre-moderne" the letter. `h-full` gives the cards of one row the same height, whatever the
 * length of their summaries.
 */
const RelatedModelLink = ({ model }: { model: PublicModelEntry }) => (
  <WorkspaceLink
    href={getPublicModelPreviewHref(model.id)}
    className="card flex h-full items-center gap-4 p-3 transition-colors hover:border-accent"
  >
    <ModelPicture
      of={model}
      alt={`Aperçu : ${model.pageTitle}`}
      className="h-31 w-22 shrink-0 rounded-xs outline outline-line"
    />
    <span className="flex flex-col gap-1">
      <strong className="font-semibold">{model.pageTitle}</strong>
      <small className="text-muted text-sm">{model.summary}</small>
    </span>
  </WorkspaceLink>
);
