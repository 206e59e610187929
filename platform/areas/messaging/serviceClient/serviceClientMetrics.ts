/*
 * Works out how the desk performs over a chosen period, for all requests or for those assigned to
 * the caller. Each ticket is first measured once, by joining it with its conversation, messages
 * and survey; all figures are then derived from these measured tickets in memory. Durations are in
 * seconds throughout. A figure without data is null, not 0, so that "no answer yet" can't be
 * mistaken for an instant one.
 */
import { personName, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { choice, queryNumber } from "@platform/core/http/inputs";
import type { Store } from "@platform/core/store";
import { inDays, now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import {
  type MetricsPeriod,
  metricsPeriods,
  metricsScopes,
  type ServiceClientMetrics,
} from "@/messaging/records/satisfaction";
import { ticketStatuses } from "@/messaging/records/serviceClient";
import { conversations, messagesOf } from "../messagesThreads";
import { deskScope } from "./serviceClientAgents";
import { surveys } from "./serviceClientSatisfaction";
import { isSettled, type Ticket, tickets } from "./serviceClientTickets";

/**
 * In seconds, to match secondsBetween.
 */
const hour = 3600;
const day = 24 * hour;
/** By when a customer should have a first answer. */
const firstResponseTarget = 4 * hour;

const metricsQuery = v.object({
  periodDays: v.pipe(queryNumber, v.picklist(metricsPeriods, "Choisissez 7, 30 ou 90 jours.")),
  scope: choice(metricsScopes),
});

/** How the service desk works. */
export const serviceClientMetrics: Area = ({ get }) => {
  get("/api/messages/service-client/metrics", deskScope, ({ store, utilisateur, query }) => {
    const { periodDays, scope } = parseInput(metricsQuery, query);
    // Null stands for the whole desk; otherwise only requests now assigned to the caller count.
    const ownId = scope === "personal" ? utilisateur.utilisateurId : null;
    // Measuring comes before the period filter because the age is known only afterwards. For 7
    // days the limit is 7 * 86400 = 604800 seconds since the request was opened, whenever it was
    // resolved.
    const requests = store(tickets)
      .where(({ assignedUtilisateurId }) => ownId === null || assignedUtilisateurId === ownId)
      .map((ticket) => measure(store, ticket))
      .filter(({ age }) => age <= periodDays * day);
    return { scope, periodDays, generatedAt: now(), ...summarize(store, requests, periodDays) };
  });
};

type MeasuredTicket = Ticket & {
  openedAt: string;
  /** All in seconds. */
  age: number;
  /**
   * Null until an e-mail reply has been sent.
   */
  firstResponse: number | null;
  /**
   * Null as long as the ticket has no resolvedAt.
   */
  resolution: number | null;
  /** The customer's mark, when they were asked and have answered. */
  score: number | null;
  /**
   * Tells a customer who was never asked from one who hasn't answered; the score is null for both.
   */
  isSurveyed: boolean;
};

/**
 * Never negative: an end before the start counts as 0.
 */
const secondsBetween = (start: string, end: string) => Math.max(0, (Date.parse(end) - Date.parse(start)) / 1000);

const measure = (store: Store, ticket: Ticket): MeasuredTicket => {
  const { conversationId, resolvedAt } = ticket;
  // A ticket whose conversation can't be found counts as opened now, which gives it an age of
  // about 0.
  const openedAt = store(conversations).get(conversationId)?.dateCreation ?? now();
  // Internal notes don't count as an answer. The first match is the earliest only because
  // messagesOf lists messages oldest first.
  const firstReply = messagesOf(store, conversationId).find(({ kind }) => kind === "emailReply");
  // When a request has several surveys, the last one counts.
  const survey = store(surveys).where({ conversationId }).at(-1);
  return {
    ...ticket,
    openedAt,
    age: secondsBetween(openedAt, now()),
    firstResponse: firstReply ? secondsBetween(openedAt, firstReply.dateCreation) : null,
    resolution: resolvedAt ? secondsBetween(openedAt, resolvedAt) : null,
    score: survey?.answer?.score ?? null,
    isSurveyed: survey !== undefined,
  };
};

/**
 * Shares and averages each have their own base: response times count only answered requests, and
 * the survey rates only surveyed ones. Their sample sizes can therefore be smaller than the number
 * of requests.
 */
const summarize = (store: Store, requests: MeasuredTicket[], periodDays: MetricsPeriod) => {
  const settled = requests.filter(isSettled);
  const unsettled = requests.filter((request) => !isSettled(request));
  const surveyed = requests.filter(({ isSurveyed }) => isSurveyed);
  const firstResponses = known(requests, "firstResponse");
  const scores = known(requests, "score");
  // Includes all higher ages, so the backlog subtracts neighbouring counts. With open requests
  // aged 1800, 7200 and 90000 seconds, two are at least 1h old, one at least 4h and one at least
  // 24h, which gives 3-2=1, 2-1=1, 1-1=0 and 1. An age of exactly one hour belongs to "1hTo4h".
  const countOlderThan = (age: number) => unsettled.filter((request) => request.age >= age).length;
  return {
    openCount: unsettled.filter(({ status }) => status !== "waiting").length,
    waitingCount: unsettled.filter(({ status }) => status === "waiting").length,
    firstResponseMedian: figure(firstResponses, median),
    resolutionMedian: figure(known(requests, "resolution"), median),
    slaComplianceRate: figure(
      firstResponses,
      shareOf((seconds) => seconds <= firstResponseTarget),
    ),
    // A customer is asked once a request is settled: one that is open since then was taken up again.
    reopenRate: figure(
      surveyed,
      shareOf((request) => !isSettled(request)),
    ),
    csatScore: figure(scores, mean),
    csatResponseRate: figure(
      surveyed,
      shareOf(({ score }) => score !== null),
    ),
    satisfactionRequests: surveyed.length,
    satisfactionResponses: scores.length,
    resolvedCount: settled.length,
    daily: Array.from({ length: periodDays }, (_, index) => {
      // Runs from the oldest day to today: for 7 days, index 0 gives -6 and index 6 gives 0. The
      // first ten characters are the date, which is matched against the start of the timestamps.
      const date = inDays(index + 1 - periodDays).slice(0, 10);
      const received = requests.filter(({ openedAt }) => openedAt.startsWith(date));
      // Medians and score belong to the day a request came in, the resolved count to the day it
      // was settled. One received on Monday and resolved on Wednesday adds its duration to Monday
      // and one resolution to Wednesday.
      return {
        date,
        received: received.length,
        resolved: requests.filter(({ resolvedAt }) => resolvedAt?.startsWith(date)).length,
        firstResponseMedianSeconds: median(known(received, "firstResponse")),
        resolutionMedianSeconds: median(known(received, "resolution")),
        csatScore: mean(known(received, "score")),
      };
    }),
    backlog: [
      { bucket: "under1h", count: unsettled.length - countOlderThan(hour) },
      { bucket: "1hTo4h", count: countOlderThan(hour) - countOlderThan(4 * hour) },
      { bucket: "4hTo24h", count: countOlderThan(4 * hour) - countOlderThan(day) },
      { bucket: "over24h", count: countOlderThan(day) },
    ],
    statuses: ticketStatuses.map((status) => ({
      status,
      count: requests.filter((request) => request.status === status).length,
    })),
    agents: [...new Set(requests.flatMap(({ assignedUtilisateurId }) => assignedUtilisateurId ?? []))].map((agentId) =>
      measureAgent(
        store,
        agentId,
        requests.filter(({ assignedUtilisateurId }) => assignedUtilisateurId === agentId),
      ),
    ),
  } satisfies Partial<ServiceClientMetrics>;
};

/**
 * Covers people with at least one request in the period. Somebody whose account is gone keeps
 * their row under a placeholder name, so their requests aren't lost. Waiting requests count as
 * active here, unlike in openCount.
 */
const measureAgent = (store: Store, utilisateurId: number, requests: MeasuredTicket[]) => {
  const person = store(utilisateurs).get(utilisateurId);
  const firstResponses = known(requests, "firstResponse");
  const scores = known(requests, "score");
  const resolvedCount = requests.filter(isSettled).length;
  return {
    utilisateurId,
    displayName: person ? personName(person) : "Compte supprimé",
    activeCount: requests.length - resolvedCount,
    resolvedCount,
    firstResponseMedianSeconds: median(firstResponses),
    resolutionMedianSeconds: median(known(requests, "resolution")),
    slaComplianceRate: shareOf<number>((seconds) => seconds <= firstResponseTarget)(firstResponses),
    csatScore: mean(scores),
    csatResponseCount: scores.length,
  };
};

/**
 * Drops missing values but keeps 0, since ?? replaces only null and undefined.
 */
const known = (requests: MeasuredTicket[], member: "firstResponse" | "resolution" | "score") =>
  requests.flatMap((request) => request[member] ?? []);

/**
 * Keeps the number of values beside the result, so a reader can see how much it rests on.
 */
const figure = <Value>(values: Value[], summary: (values: Value[]) => number | null) => ({
  value: summary(values),
  sampleSize: values.length,
});

/**
 * Null for an empty list, where the division would give NaN.
 */
const mean = (values: number[]) =>
  values.length === 0 ? null : values.reduce((sum, value) => sum + value, 0) / values.length;

/**
 * Averages the middle one or two values. For 40, 10, 30, 20 the sorted slice from 1 to 3 holds 20
 * and 30, giving 25; for 10, 20, 60 it holds only 20. An empty list gives an empty slice, and so
 * null.
 */
const median = (values: number[]) => {
  // Copied because sort works in place, and compared as numbers because the default order is
  // textual.
  const sorted = [...values].sort((one, other) => one - other);
  return mean(sorted.slice(Math.floor((sorted.length - 1) / 2), Math.floor(sorted.length / 2) + 1));
};

/**
 * Takes the condition first and returns a summary that fits figure. With a limit of 14400 seconds,
 * the values 3600, 10800 and 20000 give 2/3; the share is a fraction, not a percentage.
 */
const shareOf =
  <Value>(matches: (value: Value) => boolean) =>
  (values: Value[]) =>
    values.length === 0 ? null : values.filter(matches).length / values.length;
