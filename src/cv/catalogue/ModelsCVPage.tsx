/*
 * Shows the public catalogue of models with a search field, a type filter, a live counter and two
 * groups of cards. The search text and the filter live in `useListState`; on each render
 * `searchModelCards` turns them into one array, which feeds the counter, both sections and the
 * empty state, so these agree. The structured data, the guide and the list of models in the data
 * attribute do not depend on the search.
 */
import { SearchX } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { chipsOf } from "@/ui/inputs/search/smartFilters";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useExactDocumentTitle } from "@/ui/page/header/useDocumentTitle";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { CatalogueGuide } from "./CatalogueGuide";
import { CatalogueStructuredData, catalogueTitle } from "./CatalogueStructuredData";
import { Eyebrow } from "./guideParts";
import { ModelPicture } from "./ModelPicture";
import { type ModelCardData, modelCards, searchModelCards } from "./modelCards";
import { getPublicModelCreateHref, getPublicModelPreviewHref, type PublicModelType } from "./publicModels";
import { RollingDigit } from "./RollingDigit";

/**
 * The option ids are stored as the filter and compared with `group` on the cards, so they must
 * stay equal to `cv` and `document`; any other non-empty id would match no card. `document` covers
 * letters and job applications together.
 */
const typeFilter = {
  id: "type",
  label: "Type de document",
  type: "select",
  multiple: false,
  options: [
    { id: "cv", label: "CV", value: "cv" },
    { id: "document", label: "Lettres et demandes", value: "document" },
  ],
};

/**
 * Filters by the entry's own type, which keeps `lettre` and `demande` apart where `group` merges
 * them, and returns `model`, not the entry id.
 */
const modelsOf = (type: PublicModelType) =>
  modelCards.filter(({ entry }) => entry.type === type).map(({ entry }) => entry.model);
/**
 * Serialized once at load from the full `modelCards`, so the attribute keeps the same value while
 * the visitor searches.
 */
const listedModels = JSON.stringify({ cv: modelsOf("cv"), lettre: modelsOf("lettre"), demande: modelsOf("demande") });

/** The widest row: the cards that may be on the first screen. */
const firstRow = modelCards.slice(0, 4);

const ModelsCVPage = () => {
  // Clearing the chip stores an empty string, which `searchModelCards` reads as both groups.
  // `initialFilters` turns the stored value back into a chip when the page opens.
  const { search, setSearch, filter, setFilters } = useListState<"type">({ inUrl: true });
  const cards = searchModelCards(search, filter("type"));
  // Sets the complete title itself, which is why PageHeader gets `manageDocumentTitle={false}`;
  // keep the two together.
  useExactDocumentTitle(`${catalogueTitle} | TASMIO`);

  return (
    <PageHeader
      titre={catalogueTitle}
      infos="Parcourez les modèles TASMIO pour créer un CV professionnel, une lettre de motivation ou une demande d’emploi personnalisable."
      manageDocumentTitle={false}
    >
      <CatalogueStructuredData />
      <div className="@container flex flex-col gap-6 pb-8">
        <search
          aria-label="Rechercher un modèle TASMIO"
          data-tasmio-catalogue-models={listedModels}
          className="grid @4xl:grid-cols-2 grid-cols-1 items-center gap-x-8 gap-y-3 rounded-card bg-accent-soft @4xl:px-6 p-4"
        >
          <SmartInput
            placeholder="Rechercher un CV, une lettre ou une demande..."
            maxLength={200}
            value={search}
            onSearchChange={setSearch}
            filterGroups={[typeFilter]}
            initialFilters={chipsOf(typeFilter, [filter("type")])}
            onFiltersChange={([chosen]) => setFilters({ type: chosen?.option.id ?? "" })}
          />
          <ModelCounter count={cards.length} />
        </search>
        <ModelSection
          titre="Modèles de CV"
          infos="Sélectionnez un modèle de CV pour commencer à créer votre CV."
          cards={cards.filter(({ group }) => group === "cv")}
        />
        <ModelSection
          titre="Modèles de lettres et demandes"
          infos="Sélectionnez un modèle de lettre ou de demande pour commencer à créer votre document."
          cards={cards.filter(({ group }) => group === "document")}
        />
        {cards.length === 0 && (
          <EmptyState
            icon={SearchX}
            titre="Aucun modèle trouvé"
            text="Essayez d’autres mots-clés ou réinitialisez les filtres."
          />
        )}
        <div className="mt-4 border-line border-t pt-10">
          <CatalogueGuide />
        </div>
      </div>
    </PageHeader>
  );
};

/**
 * Only the last digit rolls: 23 prints a fixed 2 and a reel that stops on 3, while 7 prints the
 * reel alone, with no leading zero. The reel is keyed by the count, so going from 23 to 13 rolls
 * again although the digit is still 3. Its text holds twenty digits, hence the hidden visual part
 * and the label that gives the real number to screen readers.
 */
const ModelCounter = ({ count }: { count: number }) => (
  <div role="status" aria-label={count === 1 ? "1 modèle disponible" : `${count} modèles disponibles`}>
    <div aria-hidden className="flex items-center gap-4">
      <span className="flex min-w-[2ch] justify-center font-semibold text-4xl text-accent tabular-nums">
        {count >= 10 && Math.floor(count / 10)}
        <RollingDigit key={count} digit={count % 10} durationMs={900} />
      </span>
      <div>
        <Eyebrow>La collection TASMIO</Eyebrow>
        <p>
          <strong className="font-semibold">{count === 1 ? "modèle" : "modèles"} à explorer.</strong>{" "}
          <span className="inline-block @max-xl:text-sm">
            {count === 0 ? "Affinez votre recherche." : "Trouvez le style qui vous ressemble."}
          </span>
        </p>
        <p className="@max-xl:hidden text-muted text-sm">
          CV, lettres et demandes : une présentation à la hauteur de votre parcours.
        </p>
      </div>
    </div>
  </div>
);

/**
 * An empty group renders nothing, heading included. When both are empty, the page's EmptyState
 * takes over.
 */
const ModelSection = ({ titre, infos, cards }: { titre: string; infos: string; cards: ModelCardData[] }) =>
  cards.length > 0 && (
    <section className="flex flex-col gap-3">
      <SectionHeader titre={titre} infos={infos}>
        <CardAccueilGrid variant="document">
          {cards.map((card) => (
            <ModelCard key={card.entry.id} card={card} />
          ))}
        </CardAccueilGrid>
      </SectionHeader>
    </section>
  );

/**
 * The `priority` test compares object references with the first four cards of the unfiltered list,
 * so the search must hand back the same objects, not copies. A card that reaches the top only
 * through a search still loads lazily.
 */
const ModelCard = ({ card }: { card: ModelCardData }) => {
  const router = useWorkspaceRouter();
  const { entry } = card;
  // Shared by the title, the picture and the "Aperçu" button. The picture's link has `tabIndex` -1
  // so that keyboard users do not stop twice on one destination.
  const previewHref = getPublicModelPreviewHref(entry.id);
  return (
    <CardAccueil
      eyebrow={card.eyebrow}
      title={card.name}
      href={previewHref}
      fields={[
        { label: "Style", value: card.style, fullWidth: true },
        { label: "Usage", value: entry.usage, fullWidth: true },
      ]}
      mediaVariant="document"
      media={
        <WorkspaceLink href={previewHref} tabIndex={-1} className="block">
          <ModelPicture
            of={entry}
            alt={card.pictureAlt}
            priority={firstRow.includes(card)}
            data-tasmio-model-thumbnail={entry.id}
            className="w-full"
          />
        </WorkspaceLink>
      }
      primaryAction={{
        label: "Utiliser ce modèle",
        className: "btn-principal px-3",
        onClick: () => router.push(getPublicModelCreateHref(entry)),
      }}
      secondaryAction={{ label: "Aperçu", onClick: () => router.push(previewHref) }}
    />
  );
};

export default ModelsCVPage;
