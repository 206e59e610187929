/*
 * Renders the landing page, or a short chooser of document types, depending on the intent
 * parameter of the address. The entry cards push an address with that parameter, which brings the
 * visitor back here to the matching chooser, whose cards then lead on to an editor or an import.
 * No state is kept in the component, so the browser's back button and shared links work for both
 * views.
 */
import { useWorkspaceRouter, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useExactDocumentTitle } from "@/ui/page/header/useDocumentTitle";
import { CandidateGuide } from "./CandidateGuide";
import { createIntentCards, type IntentCard, importIntentCards, landingEntryCards } from "./intentCards";
import { LandingHero } from "./LandingHero";
import { ModelDirectLinks, ModelsInvitation } from "./LandingModels";
import { RecruitingCompaniesMarquee } from "./RecruitingCompaniesMarquee";

/**
 * The keys are the accepted values of the intent parameter, and the check in the page must list
 * the same ones.
 */
const choosers = {
  create: { infos: "Choisissez le document que vous souhaitez préparer.", cards: createIntentCards },
  import: { infos: "Choisissez le type de document que vous souhaitez reprendre.", cards: importIntentCards },
};

/** The module's front door. With `?intent=create` or `?intent=import` it only asks for the type of document. */
const TasmioLandingPage = () => {
  const intent = useWorkspaceSearchParams().get("intent");
  // Called before the early return because hooks must run in the same order on every render. Both
  // headers below have manageDocumentTitle off, leaving the title to this call.
  useExactDocumentTitle("Créer un CV, une lettre ou une demande d’emploi | TASMIO");

  // A missing or unknown intent falls through to the full page. The comparison also narrows the
  // string to a key of choosers.
  if (intent === "create" || intent === "import") {
    const { infos, cards } = choosers[intent];
    return (
      <PageHeader titre="Préparer mes documents de candidature" infos={infos} manageDocumentTitle={false}>
        <IntentCards cards={cards} />
      </PageHeader>
    );
  }
  return (
    <PageHeader
      titre="Créer un CV, une lettre de motivation ou une demande d’emploi"
      infos="CV, lettre de motivation ou demande d’emploi : commencez un nouveau document ou reprenez un fichier existant."
      manageDocumentTitle={false}
    >
      <div className="@container flex flex-col gap-12 pb-8 sm:gap-16">
        <div className="flex flex-col gap-4">
          <LandingHero />
          <IntentCards cards={landingEntryCards} />
        </div>
        <RecruitingCompaniesMarquee />
        <ModelsInvitation />
        <ModelDirectLinks />
        <CandidateGuide />
      </div>
    </PageHeader>
  );
};

/**
 * The href is the React key, so two cards in one list can't share an address. The button and the
 * card itself go to the same place.
 */
const IntentCards = ({ cards }: { cards: readonly IntentCard[] }) => {
  const router = useWorkspaceRouter();
  return (
    <CardAccueilGrid>
      {cards.map(({ icon: Icon, eyebrow, title, description, action, href }) => (
        <CardAccueil
          key={href}
          media={
            <span className="grid size-11 shrink-0 place-items-center rounded-control bg-accent-soft text-accent">
              <Icon size={22} strokeWidth={1.75} aria-hidden />
            </span>
          }
          eyebrow={eyebrow}
          title={title}
          fields={[{ label: "Parcours", value: description, fullWidth: true }]}
          primaryAction={{ label: action, onClick: () => router.push(href) }}
          onOpen={() => router.push(href)}
        />
      ))}
    </CardAccueilGrid>
  );
};

export default TasmioLandingPage;
