/*
 * Loads a work's ratings and reviews page by page and lets the person write their own. Every write
 * passes through one action, which names this work's queries as outdated and yields a message to
 * show. Text being typed lives apart from the saved review: the form shows the typed text if there
 * is any, else the saved one. Rating, form and list get their data and callbacks from here.
 */
import { useState } from "react";
import * as v from "valibot";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { catalogueApi } from "../../mediathequesApi";
import type { CatalogueReference } from "../../records/catalogue";
import { reviewInput, reviewMessages } from "../../records/workDetails";
import { WorkSection } from "../WorkSection";
import { CommunityReviews } from "./CommunityReviews";
import { RatingPanel } from "./RatingPanel";
import { ReviewForm } from "./ReviewForm";

/** What members of all workspaces think of a work, with the person's own rating and review. */
export const CatalogueFeedbackSection = ({ reference }: { reference: CatalogueReference }) => {
  // Holds no cursor: the query appends it, while the writes name this shorter key to cover the
  // work's feedback whichever page is in sight.
  const key = ["mediatheques", "avis", reference.entityType, reference.entityId];
  const [cursor, setCursor] = useState<string | null>(null);
  const feedback = useEspaceQuery([...key, cursor], () => catalogueApi.feedback(reference, cursor), {
    keepPrevious: true,
  });

  // Kept apart from the saved review, so that no reload takes away what was typed. Null while both are the same.
  const [typedText, setTypedText] = useState<string | null>(null);
  const savedText = feedback.data?.reviews.own?.body ?? "";
  // Setting state while rendering makes React render again at once. It settles after one round,
  // since the saved text is a string and so can't equal null. From then on the field follows what
  // other devices save.
  if (typedText === savedText) setTypedText(null);
  // Spaces around the text don't count as unsaved work: "Très bon " over a saved "Très bon" lets
  // the person leave without a warning.
  useUnsavedWork(() => typedText !== null && typedText.trim() !== savedText);
  const [message, setMessage] = useState<string | null>(null);
  // The kind separates pending states, so that saving a rating doesn't make the review's button
  // look busy.
  const action = useAction((_kind: "review" | "other", write: () => Promise<string>) => write(), {
    keyOf: (kind) => kind,
    invalidates: [key],
    failure: "L’opération a échoué.",
    inlineError: true,
    onSuccess: setMessage,
  });
  // Clears the last success first, so that it can't stand beside the error of a later operation.
  const run = (...operation: Parameters<typeof action.run>) => {
    setMessage(null);
    return action.run(...operation);
  };

  const rate = (rating: number) =>
    run("other", async () => {
      await catalogueApi.rate(reference, rating);
      return "Votre note Brevantil est enregistrée.";
    });
  const removeRating = () =>
    run("other", async () => {
      await catalogueApi.removeRating(reference);
      return "Votre note est supprimée.";
    });
  const saveReview = (text: string) =>
    run("review", async () => {
      // Parsing throws on invalid text before any request is sent, and the action reports that
      // like a failed request.
      const { body } = v.parse(reviewInput, { body: text });
      const { status } = await catalogueApi.review(reference, body);
      // Somebody may have gone on typing.
      setTypedText((typed) => (typed === text ? body : typed));
      // Returns to the latest reviews, whatever older page was open.
      setCursor(null);
      return reviewMessages[status];
    });
  const removeReview = () =>
    run("other", async () => {
      await catalogueApi.removeReview(reference);
      // An empty text rather than null, which would bring the old review back into the field until
      // the reload. Once the reload finds no review, both texts are empty and the typed one
      // becomes null.
      setTypedText("");
      return "Votre avis est supprimé.";
    });

  return (
    <WorkSection
      titre="Notes et avis Brevantil"
      infos="Les évaluations proviennent des membres Brevantil, indépendamment des notes TMDB."
    >
      <QueryView
        query={feedback}
        loading="Chargement des notes et avis…"
        failure={() => "Impossible de charger les notes et les avis."}
      >
        {({ rating, reviews }) => (
          <div className="flex flex-col gap-6">
            <div className="card grid gap-x-8 gap-y-4 @2xl:grid-cols-[auto_minmax(0,1fr)]">
              <RatingPanel rating={rating} onRate={rate} onRemove={removeRating} />
              <div className="flex min-w-0 flex-col gap-3">
                {message && (
                  <p role="status" className="rounded-control bg-accent-soft p-3">
                    {message}
                  </p>
                )}
                <InlineAlert error={action.error} />
                <ReviewForm
                  own={reviews.own}
                  text={typedText ?? savedText}
                  onType={setTypedText}
                  isSaving={action.isPendingFor("review")}
                  onSave={saveReview}
                  onRemove={removeReview}
                />
              </div>
            </div>
            <CommunityReviews reviews={reviews} cursor={cursor} onMove={setCursor} />
          </div>
        )}
      </QueryView>
    </WorkSection>
  );
};
