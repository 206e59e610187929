/*
 * Renders the banner at the top of the landing page, with its two calls to action, a stack of
 * popular models and a counter of documents. One query feeds both the stack and the counter, so
 * they load and fail together. The text and the two links don't depend on that query and stay
 * usable whatever becomes of it.
 */
import { ArrowRight } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { Eyebrow } from "../catalogue/guideParts";
import { createIntentPath, importIntentPath } from "./intentCards";
import { landingApi } from "./landingApi";
import { ModelStack } from "./ModelStack";
import { PublicStatsCounter } from "./PublicStatsCounter";

export const LandingHero = () => {
  // The figures are undefined until an answer has arrived. Held figures win over isError, so the
  // error text shows only when there is nothing to display.
  const { data: stats, isError } = useLiveQuery(["tasmio", "publicStats"], landingApi.stats);

  return (
    <section className="grid @3xl:grid-cols-[6fr_5fr] grid-cols-1 gap-x-8 gap-y-8 overflow-clip rounded-card bg-accent-soft @3xl:p-10 @5xl:px-14 px-5 py-6">
      <div className="flex flex-col gap-4 self-end">
        <Eyebrow>TASMIO · Votre carrière commence ici</Eyebrow>
        <h2 className="font-semibold @5xl:text-5xl/14 @xl:text-4xl text-3xl tracking-tight">
          Votre parcours mérite <em className="block text-accent not-italic">d’être remarqué.</em>
        </h2>
        <p className="max-w-lg text-pretty @xl:text-lg/7 text-muted">
          Créez ou importez vos CV, lettres de motivation et demandes d’emploi. Personnalisez chaque détail et préparez
          vos prochaines candidatures.
        </p>
        <div className="mt-2 flex @max-md:flex-col flex-wrap gap-3">
          <WorkspaceLink href={createIntentPath} className="btn-principal">
            Créer un document
            <ArrowRight size={20} strokeWidth={1.75} aria-hidden />
          </WorkspaceLink>
          <WorkspaceLink href={importIntentPath} className="btn-blanc">
            Importer un document
          </WorkspaceLink>
        </div>
      </div>
      <figure
        aria-label="Les trois modèles TASMIO les plus téléchargés"
        className="@3xl:row-span-2 mx-auto w-full max-w-120 self-center"
      >
        <div className="relative grid aspect-20/19 place-items-center">
          {stats ? (
            <ModelStack models={stats.topDownloadedModels} />
          ) : (
            <p
              role="status"
              className="grid aspect-210/297 w-[56%] place-items-center rounded-control bg-surface/60 p-4 text-center text-muted"
            >
              {isError ? "Les aperçus sont temporairement indisponibles." : "Chargement des modèles TASMIO…"}
            </p>
          )}
        </div>
        <figcaption className="mt-2 text-center text-muted text-sm">Les modèles les plus utilisés</figcaption>
      </figure>
      <PublicStatsCounter total={stats?.totalDocuments} error={isError} />
    </section>
  );
};
