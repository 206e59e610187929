/*
 * Holds the rules for selling time on a site's stations, shared by the routes and the demo data. A
 * station is found through its site, a plan must be active to be offered or used, and a station
 * has at most one current session. The checks throw refusals before anything is written, so a
 * caller that gets a value back can go on with it.
 */
import type { Own } from "@platform/core/own";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import { now } from "@platform/core/time";
import { isCurrentSession, type WifiStationTariffInput } from "@/modules/wifi/records/station";
import { type StoredStation, wifiStationSessions, wifiStations, wifiStationTariffs } from "../collections";
import { requirePlan, toPlan } from "../forfaits/plans";
import { secondsAfter } from "../live/sessions";
import { requireSite } from "../wifiContext";

/**
 * The stationId is matched together with the site, so a station of another site is answered as if
 * it did not exist.
 */
export const requireStation = (own: Own, params: Record<string, string>) => {
  const { siteId } = requireSite(own, params.siteId);
  const station = own(wifiStations).find((row) => row.siteId === siteId && row.stationId === params.stationId);
  return orRefuse(station, "Ce poste n’existe pas sur ce site.");
};

export const checkConnected = ({ connected }: StoredStation) => {
  if (!connected) throw new Refusal(409, "invalidState", "Ce poste n’est pas connecté.");
};

export const findCurrentSession = (own: Own, { siteId, stationId }: StoredStation) =>
  own(wifiStationSessions)
    .where({ siteId, stationId })
    .find((session) => isCurrentSession(session));

/**
 * The check reads the stored plan, and only then is it turned into the public form that gives
 * callers the name, price and currency.
 */
const requireActivePlan = (own: Own, planId: number) => {
  const plan = requirePlan(own, planId);
  if (!plan.active) throw invalidField("planId", "Cette offre n’est plus active.");
  return toPlan(own, plan);
};

/** A plan that the site already offers gets the new duration. */
export const assignTariff = (own: Own, siteId: number, input: WifiStationTariffInput) => {
  const { planId } = requireActivePlan(own, input.planId);
  const before = own(wifiStationTariffs).find({ siteId, planId });
  // Changing the row in place keeps one tariff per site and plan, which the lookups by that pair
  // count on.
  if (before) own(wifiStationTariffs).change(before.tariffId, input);
  else own(wifiStationTariffs).add({ ...input, siteId });
};

/** The session keeps the name and the price that its plan had. It waits for the station to confirm. */
export const openSession = (own: Own, station: StoredStation, planId: number, startsAt = now()) => {
  const { siteId, stationId } = station;
  checkConnected(station);
  if (findCurrentSession(own, station))
    throw new Refusal(409, "invalidState", "Une session est déjà en cours sur ce poste.");
  const tariff = own(wifiStationTariffs).find({ siteId, planId });
  if (!tariff) throw invalidField("planId", "Ce tarif n’est pas proposé sur les postes de ce site.");
  // A tariff stays in place when its plan is taken off sale, so finding one is not enough: the
  // plan must be active at this moment as well.
  const { name, price, currency } = requireActivePlan(own, planId);
  const { durationSeconds } = tariff;
  // Name, price and duration are copied, so a later change to the plan or its tariff leaves this
  // session as it was sold. The end is counted from startsAt, not from the confirmation: 1800
  // seconds from 14:00 gives 14:30.
  return own(wifiStationSessions).add({
    siteId,
    stationId,
    planName: name,
    price,
    currency,
    durationSeconds,
    startsAt,
    expiresAt: secondsAfter(startsAt, durationSeconds),
    status: "pending",
  });
};
