/*
 * Provides two sections of the landing page that lead into the model catalogue: an invitation with
 * three sample pictures, and three cards with direct links to single models. The invitation uses a
 * fixed list of CV models, while the cards take their entries from the public catalogue at render.
 * Neither holds state or waits for a server answer of its own.
 */
import { ArrowRight, ChevronRight } from "lucide-react";
import { cvModelsPath } from "@/core/navigation/appPaths";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { Eyebrow, GuideSection, GuideTopic } from "../catalogue/guideParts";
import { ModelPicture } from "../catalogue/ModelPicture";
import { getPublicModelPreviewHref, publicModelsOfType } from "../catalogue/publicModels";

/**
 * CV model ids, shown in this order. They serve as React keys, so they must be distinct, and the
 * grid has three columns, so a fourth would wrap to a second row.
 */
const shownModels = ["diagonal", "azur", "studio"];

/**
 * The pictures have an empty alt because they are only decoration here: the heading and the button
 * beside them carry the message, and screen readers skip the images.
 */
export const ModelsInvitation = () => (
  <section className="flex flex-col gap-8">
    <header className="flex flex-col gap-1 text-center">
      <Eyebrow>Un espace pour vos ambitions</Eyebrow>
      <h2 className="font-semibold @xl:text-3xl text-2xl tracking-tight">
        Des documents soignés. <em className="inline-block text-accent not-italic">Un parcours simplifié.</em>
      </h2>
    </header>
    <div className="card grid @3xl:grid-cols-[2fr_3fr] grid-cols-1 items-center gap-x-10 gap-y-6 @3xl:p-8">
      <div className="flex flex-col gap-3">
        <Eyebrow>Modèles TASMIO</Eyebrow>
        <SectionHeader
          titre="Choisissez une présentation avant de commencer"
          infos="Consultez les modèles de CV, lettres et demandes disponibles, puis ouvrez directement celui qui correspond à votre candidature."
        >
          <p className="text-pretty">
            Les modèles restent entièrement modifiables dans TASMIO : contenu, organisation et présentation peuvent être
            adaptés à votre document.
          </p>
        </SectionHeader>
        <WorkspaceLink href={cvModelsPath} className="btn-principal mt-2 @md:self-start">
          Voir les modèles
          <ArrowRight size={20} strokeWidth={1.75} aria-hidden />
        </WorkspaceLink>
      </div>
      <div className="grid grid-cols-3 @3xl:gap-4 gap-2">
        {shownModels.map((model) => (
          <ModelPicture
            key={model}
            of={{ type: "cv", model }}
            alt=""
            className="w-full rounded-sm outline outline-line"
          />
        ))}
      </div>
    </div>
  </section>
);

/**
 * The const assertion keeps each type as a literal such as "cv" instead of widening it to string,
 * so the compiler can check it where it is passed to publicModelsOfType. The type is also the
 * React key of its card, so it may appear only once.
 */
const modelDirectLinkGroups = [
  {
    type: "cv",
    title: "Modèles de CV",
    description: "Découvrez différentes présentations pour vos expériences, formations et compétences.",
  },
  {
    type: "lettre",
    title: "Modèles de lettres de motivation",
    description: "Comparez les styles avant de rédiger une lettre adaptée à votre candidature.",
  },
  {
    type: "demande",
    title: "Modèles de demandes d’emploi",
    description: "Choisissez une présentation pour une demande d’emploi structurée.",
  },
] as const;

/**
 * Each card links to the first three models of its type, in the order the catalogue returns them:
 * of five entries the last two are left out, and a type with two shows two. Reordering the
 * catalogue therefore changes what appears here. The list repeats the card's title as its label,
 * and the thumbnails have an empty alt since the page title next to them already names the link.
 */
export const ModelDirectLinks = () => (
  <GuideSection
    title="Explorer les modèles de CV, lettres et demandes"
    text="Chaque modèle dispose de son propre aperçu public, avec une présentation et des conseils pour choisir le bon document."
  >
    <div className="grid @4xl:grid-cols-3 gap-4">
      {modelDirectLinkGroups.map(({ type, title, description }) => (
        <div key={type} className="card flex flex-col justify-between gap-3 pb-2">
          <GuideTopic title={title}>{description}</GuideTopic>
          <ul aria-label={title}>
            {publicModelsOfType(type)
              .slice(0, 3)
              .map((entry) => (
                <li key={entry.id} className="border-line border-t">
                  <WorkspaceLink
                    href={getPublicModelPreviewHref(entry.id)}
                    className="flex items-center gap-3 py-2 transition-colors hover:text-accent"
                  >
                    <ModelPicture of={entry} alt="" className="w-8 shrink-0 rounded-xs outline outline-line" />
                    <span className="flex-1">{entry.pageTitle}</span>
                    <ChevronRight size={18} strokeWidth={1.75} aria-hidden className="shrink-0 text-muted" />
                  </WorkspaceLink>
                </li>
              ))}
          </ul>
        </div>
      ))}
    </div>
  </GuideSection>
);
