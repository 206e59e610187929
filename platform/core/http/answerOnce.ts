import { hash } from "node:crypto";
import * as v from "valibot";
import { firstIsRecorded } from "@/core/records/apiErrors";
import type { Utilisateur } from "../accounts";
import type { RouteContext } from "../area";
import { decrypt, encrypt, hashSecret } from "../auth/secrets";
import type { Own } from "../own";
import { Refusal } from "../refusal";
import { collection, type Store } from "../store";
import { inDays, isPast } from "../time";

/** The answer is encrypted with the request's id, which isn't stored: some hold a secret that is kept nowhere else. */
type AnsweredRequest = { answeredRequestId: number; key: string; encrypted: string; expiration: string };
export const answeredRequests = collection<AnsweredRequest>()("answeredRequests", "answeredRequestId");

/** A phone may come back after days with what it couldn't save. */
const keptDays = 30;
const requestIdFormat = v.pipe(v.string(), v.uuid());

type Context = Omit<RouteContext, "params" | "query"> & { utilisateur?: Utilisateur; own?: Own };

/**
 * Gives a request that comes again under the same id its first answer, instead of making a second record. An id counts
 * for one caller, and for one kind of record: a delivery that is corrected to another product is still the same one. Call
 * it in the transaction of the write, so that a refusal leaves the id free.
 */
export const answerOnce = <Answer>(context: Context, requestId: unknown, answer: () => Answer): Answer => {
  const { store, request, reply, utilisateur, own } = context;
  // Without an account or a workspace, nothing tells one caller from another.
  if (!v.is(requestIdFormat, requestId) || !(utilisateur || own)) return answer();

  const key = hashSecret([requestId, own?.espaceId, utilisateur?.utilisateurId, request.routeOptions.url].join(" "));
  const content = fingerprintOf(context);
  const earlier = store(answeredRequests).find({ key });
  if (earlier) {
    const first: { content: string; answer: Answer } = JSON.parse(decrypt(earlier.encrypted, requestId));
    if (first.content === content) return first.answer;
    throw new Refusal(409, "conflict", firstIsRecorded);
  }

  const given = answer();
  // What isn't JSON has left already.
  if (reply.sent) return given;
  forgetOldRequests(store);
  const encrypted = encrypt(JSON.stringify({ content, answer: given }), requestId);
  store(answeredRequests).add({ key, encrypted, expiration: inDays(keptDays) });
  return given;
};

const fingerprintOf = ({ request, body, files }: Context) =>
  hash(
    "sha256",
    JSON.stringify([request.url, body, files.map((file) => ({ ...file, content: hash("sha256", file.content) }))]),
  );

/** They are stored in the order of their expiration. */
const forgetOldRequests = (store: Store) => {
  for (const { answeredRequestId, expiration } of store(answeredRequests).all()) {
    if (!isPast(expiration)) return;
    store(answeredRequests).remove(answeredRequestId);
  }
};
