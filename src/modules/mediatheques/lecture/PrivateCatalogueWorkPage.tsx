/*
 * Shows one work of the library to a reader. The address parameters become a reference, the
 * reference drives a live query, and its result fills the header and the body. While it loads a
 * skeleton stands in, and without data an empty state does. The body shows the work with its
 * metadata where there is some, then the invitation to write to the assistant, then similar works.
 * Nothing here changes the selection directly.
 */
import { Clapperboard } from "lucide-react";
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { wordOf } from "@/core/values/words";
import { Button } from "@/ui/buttons/Button";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { CatalogueImage } from "../catalogue/CatalogueImage";
import { HeldWorks } from "../catalogue/HeldWorks";
import { WorkGrid } from "../catalogue/WorkGrid";
import { readerWorkPath } from "../catalogueRoutes";
import { mediathequeReaderClient } from "../mediathequeReaderClient";
import { StartAssistantConversation } from "../messenger/StartAssistantConversation";
import { concernsWork } from "../oeuvre/concernsWork";
import { parseWorkReference } from "../oeuvre/parseWorkReference";
import { WorkSkeleton } from "../oeuvre/WorkSkeleton";
import { groupeWords } from "../records/catalogue";
import type { ReaderWorkDetails } from "../records/requests";
import { useReaderContext } from "./useReaderContext";

const PrivateCatalogueWorkPage = () => {
  const { entityType, entityId } = useWorkspaceParams();
  // The parameters come from the address, so the result may be falsy, and the query below allows
  // for that.
  const reference = parseWorkReference(entityType, entityId);
  // Without a reference no function is passed, so the client isn't called with an unusable one.
  // The reference is part of the key, which keeps the details of different works apart.
  const details = useLiveQuery(
    ["mediatheques", "lecture", "details", reference],
    reference && (() => mediathequeReaderClient.details(reference)),
    { refreshOn: ["mediathequeCatalogueChanged"], refreshIf: concernsWork(reference) },
  );
  // Without an error the falsy value itself is passed. With one, the toast comes in addition to
  // the empty state, whose retry button also depends on the error.
  useToastFeedback({ error: details.error && getErrorMessage(details.error, "Ce contenu est inaccessible.") });

  // Undefined until the details arrive, so the header starts with a general title and no group.
  // Below, data is tested before the error: details already loaded stay on screen when a later
  // refresh fails.
  const work = details.data?.content;
  return (
    <PageHeader
      titre={work?.titrePrincipal ?? "Contenu de la médiathèque"}
      infos={work && wordOf(groupeWords, work.groupe)}
      className="@container"
    >
      {details.isLoading ? (
        <WorkSkeleton />
      ) : details.data ? (
        <WorkForReader details={details.data} />
      ) : (
        <EmptyState
          icon={Clapperboard}
          titre="Fiche indisponible"
          text="Ce contenu ou ses informations ne sont pas accessibles."
          action={details.error && <Button onClick={() => details.refetch()}>Réessayer</Button>}
        />
      )}
    </PageHeader>
  );
};

/** A reader obtains a work through the assistant, which puts it into their selection. */
const WorkRequest = ({ work: { entityType, entityId } }: { work: ReaderWorkDetails["content"] }) => {
  // The conversation needs the library's `espaceId`, so nothing is shown before the context has
  // loaded.
  const { data: library } = useReaderContext();
  // Only "movie" has a noun of its own; any other type falls back to the general one in the
  // invitation.
  const name = entityType === "movie" ? "ce film" : "ce contenu";
  return (
    library && (
      <div className="grid justify-items-start gap-3 empty:hidden">
        <StartAssistantConversation
          espaceId={library.espaceId}
          reference={{ entityType, entityId }}
          invitation={`Pour obtenir ${name}, écrivez à l’assistant : il l’ajoute à « Ma sélection ».`}
        />
      </div>
    )
  );
};

/**
 * Metadata may be missing, and each part that needs it checks for it. The grid gets its second
 * column only with an image, otherwise the text would land in the narrow first one. The year is
 * compared with null and the similar works by `length > 0`, because React would print a bare 0
 * left by `&&`. The similar works get the reader's path function, the same one the selection page
 * uses for its links.
 */
const WorkForReader = ({ details: { content, metadata, similar } }: { details: ReaderWorkDetails }) => (
  <div className="grid gap-8">
    <article
      className={`card grid grid-rows-[auto_1fr] gap-4 @2xl:gap-x-6 ${metadata?.imageUrl ? "grid-cols-[auto_minmax(0,1fr)]" : ""}`}
    >
      {metadata?.imageUrl && (
        <div className="relative aspect-2/3 w-30 overflow-clip rounded-control @2xl:row-span-2 @2xl:w-62.5">
          <CatalogueImage
            src={metadata.imageUrl}
            source={metadata.imageSource}
            alt={`Affiche de ${content.titrePrincipal}`}
            fill
            className="object-cover"
          />
        </div>
      )}
      <div className="self-end">
        {content.anneeSortie !== null && <p className="font-semibold text-lg">{content.anneeSortie}</p>}
        {metadata && <p className="text-muted">{metadata.genres.join(" · ")}</p>}
      </div>
      {metadata?.synopsis && (
        <p className="wrap-anywhere max-w-prose whitespace-pre-line text-pretty @max-2xl:col-span-full">
          {metadata.synopsis}
        </p>
      )}
    </article>
    <WorkRequest work={content} />
    {similar.length > 0 && (
      <section className="grid gap-3">
        <SectionHeader titre="Œuvres similaires disponibles" infos="" />
        <WorkGrid>
          <HeldWorks works={similar} pathOf={readerWorkPath} />
        </WorkGrid>
      </section>
    )}
  </div>
);

export default PrivateCatalogueWorkPage;
