/*
 * Reads and submits satisfaction surveys through the public client, where the token in the path is
 * what identifies the survey. The metrics go through the signed-in user's client instead.
 */
import { publicClient } from "@/core/api/publicClient";
import { create, read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import {
  type MetricsPeriod,
  type MetricsScope,
  parseSatisfactionRequest,
  parseSatisfactionSubmit,
  parseServiceClientMetrics,
  type SatisfactionAnswer,
} from "../records/satisfaction";

const desk = "/api/messages/service-client";

/**
 * Exactly 64 characters from an alphabet that needs no escaping in a URL, which is why the token
 * goes into the path unencoded.
 */
const satisfactionTokenSegment = (token: string) => {
  if (!/^[A-Za-z0-9_-]{64}$/.test(token)) throw new Error("Le token de satisfaction Service client est invalide.");
  return token;
};
const surveyPath = (token: string) => `${desk}/satisfaction/${satisfactionTokenSegment(token)}`;

/** The service desk's satisfaction surveys and metrics. */
export const serviceClientSatisfactionApi = Object.freeze({
  getSatisfaction: async (token: string) =>
    parseSatisfactionRequest(await publicClient.request(surveyPath(token), read)),
  // Same path as the reading call; only the request init tells them apart.
  submitSatisfaction: async (token: string, answer: SatisfactionAnswer) =>
    parseSatisfactionSubmit(await publicClient.request(surveyPath(token), create(answer))),
  getMetrics: async (scope: MetricsScope, periodDays: MetricsPeriod) =>
    parseServiceClientMetrics(
      await utilisateurClient.request(`${desk}/metrics?scope=${scope}&periodDays=${periodDays}`, read),
    ),
});
