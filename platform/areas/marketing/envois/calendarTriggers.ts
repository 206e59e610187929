import { espaces, membres, utilisateurs } from "@platform/core/accounts";
import type { Own } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import { inDays, isPast } from "@platform/core/time";
import { localDay, todayIn } from "@/core/values/timeZones";
import { balanceOf, invoices } from "../../business/commercial/invoices";
import { abonnements, type StoredSubscription } from "../../workspace/espaceBilling";
import { type AutomationEvent, invoiceEvents, trigger } from "./triggers";

const expiryNoticeDays = 7;

/**
 * The triggers that a date brings about, not a request. The only subscription that the platform knows is the
 * workspace’s own paid plan, so those two write to its owners.
 */
export const checkCalendarTriggers = (store: Store, own: Own) => {
  const paidPeriods = own(abonnements).where(({ purchase }) => Boolean(purchase));

  trigger(own, "invoice_overdue", ({ createdAt }) => {
    const { fuseauHoraire } = store(espaces).require(own.espaceId);
    // What was overdue before the automation existed is no event of its own.
    const [firstDay, today] = [localDay(createdAt, fuseauHoraire), todayIn(fuseauHoraire)];
    return own(invoices)
      .where(({ dueDate }) => dueDate !== null && firstDay <= dueDate && dueDate < today)
      .filter((invoice) => balanceOf(invoice).remainingAmount > 0)
      .flatMap((invoice) => invoiceEvents(own, invoice));
  });

  trigger(own, "subscription_created", ({ createdAt }) =>
    paidPeriods
      .filter(({ dateDebut }) => dateDebut >= createdAt && isPast(dateDebut))
      .flatMap((period) => ownerEvents(store, own, period)),
  );

  trigger(own, "subscription_expiring", () => {
    // Only the last one: a period that has been renewed doesn’t expire.
    const period = paidPeriods.at(-1);
    const end = period?.dateExpiration;
    return end && !isPast(end) && end <= inDays(expiryNoticeDays) ? ownerEvents(store, own, period) : [];
  });
};

const ownerEvents = (store: Store, own: Own, { abonnementEspaceId }: StoredSubscription): AutomationEvent[] =>
  own(membres)
    .where({ role: "proprietaire", status: "active" })
    .map(({ utilisateurId }) => {
      const { email, prenom, nom, telephone } = store(utilisateurs).require(utilisateurId);
      const details = { email, firstName: prenom ?? "", lastName: nom ?? "", societe: "", telephone: telephone ?? "" };
      return {
        eventKey: `subscription:${abonnementEspaceId}:${utilisateurId}`,
        person: { ...details, partenaireId: null },
      };
    });
