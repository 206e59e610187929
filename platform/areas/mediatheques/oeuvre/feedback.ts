/*
 * Keeps what users think of a work: one rating and one review each, in two separate collections.
 * Each route first checks the work with requireWork, then finds the caller's own record by work
 * and user. A new rating changes the record in place, while a new review replaces the old one and
 * goes through moderation again. Reading returns the average, the caller's own opinion whatever
 * its status, and the approved reviews page by page.
 */
import type { Area } from "@platform/core/area";
import { queryNumber } from "@platform/core/http/inputs";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import {
  type CatalogueFeedback,
  type ReviewStatus,
  ratingInput,
  reviewInput,
} from "@/modules/mediatheques/records/workDetails";
import { staffScope } from "../scopes";
import { requireWork } from "./requireWork";
import { moderateReview } from "./simulatedModeration";

/** Members of all workspaces rate and review the works that their catalogues share. */
type Opinion = { workId: number; utilisateurId: number };
type StoredRating = Opinion & { ratingId: number; rating: number };
const ratings = collection<StoredRating>()("mediathequeRatings", "ratingId");
type StoredReview = Opinion & { reviewId: number; body: string; status: ReviewStatus; createdAt: string };
const reviews = collection<StoredReview>()("mediathequeReviews", "reviewId");

const reviewsPage = 10;
const feedbackQuery = v.object({ cursor: v.optional(queryNumber) });

export const feedback: Area = ({ get, put, remove }) => {
  const root = "/api/mediatheques/catalogues/:entityType/:entityId/feedback";

  get(root, staffScope, ({ store, utilisateur, params, query }): CatalogueFeedback => {
    const { entityId: workId } = requireWork(store, params);
    const { utilisateurId } = utilisateur;
    // Without a cursor the limit is infinite, so every id is below it and the first page starts at
    // the newest review.
    const { cursor = Number.POSITIVE_INFINITY } = parseInput(feedbackQuery, query);
    const given = store(ratings).where({ workId });
    const own = store(reviews).find({ workId, utilisateurId });
    // The collection gives the oldest first, so the reversed list starts with the newest. The
    // caller's own review is among these too once it is approved.
    const older = store(reviews)
      .where((review) => review.workId === workId && review.status === "approved" && review.reviewId < cursor)
      .reverse();
    // The cursor is the id of the last review shown, and the next page takes the ids below it.
    // With approved reviews 1 to 12, the first page holds 12 down to 3 and gives "3"; the next
    // holds 2 and 1 and gives null. Reviews added in the meantime have higher ids and don't shift
    // the pages.
    const items = older.slice(0, reviewsPage);
    return {
      rating: {
        average: given.length > 0 ? given.reduce((sum, { rating }) => sum + rating, 0) / given.length : null,
        count: given.length,
        own: given.find((rating) => rating.utilisateurId === utilisateurId)?.rating ?? null,
      },
      reviews: {
        own: own ? { body: own.body, status: own.status } : null,
        items: items.map(({ reviewId, body, createdAt, ...review }) => ({
          id: reviewId,
          own: review.utilisateurId === utilisateurId,
          createdAt,
          body,
        })),
        nextCursor: older.length > items.length ? String(items.at(-1)?.reviewId) : null,
      },
    };
  });

  put(`${root}/rating`, staffScope, ({ store, utilisateur: { utilisateurId }, params, body }) => {
    const { entityId: workId } = requireWork(store, params);
    rateWork(store, { workId, utilisateurId }, parseInput(ratingInput, body).rating);
  });
  remove(`${root}/rating`, staffScope, ({ store, utilisateur: { utilisateurId }, params }) => {
    const { entityId: workId } = requireWork(store, params);
    const own = store(ratings).find({ workId, utilisateurId });
    // Taking back a rating that doesn't exist changes nothing and isn't an error.
    if (own) store(ratings).remove(own.ratingId);
  });

  put(`${root}/review`, staffScope, ({ store, utilisateur: { utilisateurId }, params, body }) => {
    const { entityId: workId } = requireWork(store, params);
    const { status } = reviewWork(store, { workId, utilisateurId }, parseInput(reviewInput, body).body);
    return { status };
  });
  remove(`${root}/review`, staffScope, ({ store, utilisateur: { utilisateurId }, params }) => {
    const { entityId: workId } = requireWork(store, params);
    removeReview(store, { workId, utilisateurId });
  });
};

export const rateWork = (store: Store, opinion: Opinion, rating: number) => {
  // The find on work and user is what keeps one rating per person: a 5 followed by a 4 counts
  // once, as 4.
  const own = store(ratings).find(opinion);
  if (own) store(ratings).change(own.ratingId, { rating });
  else store(ratings).add({ ...opinion, rating });
};

const removeReview = (store: Store, opinion: Opinion) => {
  const own = store(reviews).find(opinion);
  if (own) store(reviews).remove(own.reviewId);
};

/** A new text is a new review, so that the ids keep the order of the dates. */
export const reviewWork = (store: Store, opinion: Opinion, body: string, createdAt = now()) => {
  // The old text goes even when the new one is rejected or waits for a person, so others then see
  // neither.
  removeReview(store, opinion);
  return store(reviews).add({ ...opinion, body, status: moderateReview(body), createdAt });
};
