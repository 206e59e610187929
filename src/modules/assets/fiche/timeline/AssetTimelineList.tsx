/*
 * Draws an asset's events as sections by year, or an empty state when there are none. The events
 * go through `groupEventsByYear`, which puts the years in rising order and the undated events
 * last, and each event then becomes one item of its section's ordered list. The currency is passed
 * down untouched and serves only to format an event's cost.
 */
import { History } from "lucide-react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { wordOf } from "@/core/values/words";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatAssetShortDate } from "../../formatAssetDate";
import type { AssetEvent } from "../../records/event";
import { assetEventTypeWords } from "../../records/words";
import { amountOrZero } from "../assetFigures";
import { groupEventsByYear } from "./groupEventsByYear";

export const AssetTimelineList = ({ events, currency }: { events: readonly AssetEvent[]; currency: string }) => {
  // Without this return, an empty list would give no groups and leave a bare card on the page.
  if (events.length === 0) {
    return (
      <EmptyState
        icon={History}
        titre="Timeline vide"
        text="Les achats, pannes, maintenances, transferts et ventes seront listés ici."
      />
    );
  }
  // `group.year` can serve as the key because the groups are built from a Set of years. Events
  // dated 2025-03-01, null and 2024-07-09 give the sections 2024, 2025 and "Sans date". Nothing
  // sorts the events inside a section, so they show in the order the caller gave them.
  return (
    <div className="card grid gap-4">
      {groupEventsByYear(events).map((group) => (
        <section key={group.year} className="grid @2xl:grid-cols-[7rem_1fr] gap-2">
          <h2 className="font-semibold text-lg tabular-nums">{group.year}</h2>
          <ol className="ml-1 grid gap-4 border-line border-l-2">
            {group.events.map((event) => (
              <TimelineEvent key={event.id} event={event} currency={currency} />
            ))}
          </ol>
        </section>
      ))}
    </div>
  );
};

/**
 * The date is shown without its year, since the section heading carries it: "5 janv. 2026" becomes
 * "5 janv.". An event with no date shows "-", and a text that can't be read as a date is shown as
 * it is.
 */
const TimelineEvent = ({ event, currency }: { event: AssetEvent; currency: string }) => {
  // The render below compares with `!== 0` instead of testing `cost` alone, because React would
  // print a bare 0 for `0 && ...`. A negative cost is still shown.
  const cost = amountOrZero(event.cost);
  // The amount comes last in the markup, but its column and row classes place it on the first row,
  // to the right of the date.
  return (
    <li className="wrap-anywhere relative grid grid-cols-[1fr_auto] gap-x-3 pl-4 before:absolute before:top-1.5 before:-left-1.5 before:size-2.5 before:rounded-full before:bg-accent">
      <p className="text-muted text-sm">
        {formatAssetShortDate(event.eventDate)} · {wordOf(assetEventTypeWords, event.eventType)}
      </p>
      <h3 className="col-span-full font-semibold">{event.title}</h3>
      {event.description && <p className="col-span-full whitespace-pre-line text-muted">{event.description}</p>}
      {cost !== 0 && <p className="col-start-2 row-start-1 tabular-nums">{formatAccountingAmount(cost, currency)}</p>}
    </li>
  );
};
