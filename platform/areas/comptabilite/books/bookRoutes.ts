/*
 * Answers the reads that accounting screens need before an entry can be shown or typed: settings,
 * accounts, journals, taxes, partners, fiscal years, periods and analytic axes. Each handler works
 * on the workspace's own records and turns them into what the client receives, through a shared
 * mapper or by dropping `espaceId`. All the routes ask for `mayRead`, and the single POST only
 * confirms a state that the scope has brought about.
 */
import type { Area } from "@platform/core/area";
import { choice } from "@platform/core/http/inputs";
import type { Own } from "@platform/core/own";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { accountingPartnerTypes } from "@/modules/comptabilite/records/partner";
import { taxes } from "../../business/fiscal/taxRecords";
import { mayRead } from "../scopes";
import { listAccounts } from "./accounts";
import { accountingPartners, analyticDimensions, analyticValues, fiscalYears, periods } from "./collections";
import { journalsInOrder, toJournal } from "./journals";
import { toAccountingPartners } from "./partners";
import { byStartDate, withStatus } from "./periods";
import { readSettings } from "./settings";
import { toAccountingTax } from "./taxes";

/**
 * The parsed object serves directly as the filter on partners. Valibot's `object` drops keys it
 * doesn't name, so other query parameters don't become conditions.
 */
const partnerQuery = v.object({ partnerType: v.optional(choice(accountingPartnerTypes)) });

/**
 * Takes the workspace's id out of a stored record before it is sent.
 */
const withoutEspace = <Stored extends { espaceId: number }>({ espaceId, ...record }: Stored) => record;

/** The settings and the lists that entries refer to. They answer whatever capabilities are enabled. */
export const bookRoutes: Area = ({ get, post }) => {
  // The scope has done it.
  post("/api/comptabilite/initialization", mayRead, () => ({ initialized: true }));

  get("/api/comptabilite/settings", mayRead, ({ own }) => readSettings(own));
  get("/api/comptabilite/accounts", mayRead, ({ own }) => listAccounts(own));
  get("/api/comptabilite/journals", mayRead, ({ own }) =>
    journalsInOrder(own).map((journal) => toJournal(own, journal)),
  );
  get("/api/comptabilite/taxes", mayRead, ({ own }) =>
    own(taxes)
      .all()
      .map((tax) => toAccountingTax(own, tax)),
  );

  get("/api/comptabilite/partners", mayRead, ({ own, query }) => {
    const wanted = parseInput(partnerQuery, query);
    const listed = wanted.partnerType === "customer" ? listCustomers(own) : own(accountingPartners).where(wanted);
    // Sorted after the conversion, on the name the client sees. French comparison places "Élan"
    // among the E's, not after Z.
    return toAccountingPartners(own, listed).sort((one, other) => one.name.localeCompare(other.name, "fr"));
  });

  get("/api/comptabilite/fiscal-years", mayRead, ({ own }) =>
    own(fiscalYears)
      .all()
      .sort(byStartDate)
      .map((year) => withoutEspace(withStatus(own, year))),
  );
  get("/api/comptabilite/periods", mayRead, ({ own }) =>
    own(periods)
      .all()
      .sort(byStartDate)
      .map((period) => withoutEspace(withStatus(own, period))),
  );

  get("/api/comptabilite/analytics/dimensions", mayRead, ({ own }) => own(analyticDimensions).all().map(withoutEspace));
  // Query values are text, so the id is compared as text. Without a `dimensionId`, or with an
  // empty one, the values of every axis are listed.
  get("/api/comptabilite/analytics/values", mayRead, ({ own, query }) =>
    own(analyticValues)
      .where(({ dimensionId }) => !query.dimensionId || String(dimensionId) === query.dimensionId)
      .map(withoutEspace),
  );
};

/** With the prospects, whose debts count too. Once one has a customer’s record, that one holds all they owe. */
const listCustomers = (own: Own) => {
  const customers = own(accountingPartners).where({ partnerType: "customer" });
  // Keyed by the business partner, not by the accounting record: if partner 12 has both a
  // "customer" and an "other" record, only the first is listed, while partner 15 with just an
  // "other" record is kept.
  const customerIds = new Set(customers.map(({ partenaireId }) => partenaireId));
  const others = own(accountingPartners).where({ partnerType: "other" });
  return [...customers, ...others.filter(({ partenaireId }) => !customerIds.has(partenaireId))];
};
