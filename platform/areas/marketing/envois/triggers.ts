/*
 * Turns something that happened, such as a new contact or an issued invoice, into queued e-mails
 * of the automations that wait for it. Callers describe each event by a key and a person; trigger
 * drops those already handled or without a valid address, and run queues one e-mail for each step.
 * The stored runs are the memory between calls: once a key is recorded for an automation, a later
 * announcement of it queues nothing more there.
 */
import { isModuleActive } from "@platform/core/modules";
import type { Own } from "@platform/core/own";
import { now } from "@platform/core/time";
import * as v from "valibot";
import type { TriggerKey } from "@/modules/marketing/records/automation";
import { contactEmail } from "@/modules/marketing/records/contact";
import { partners } from "../../business/partenaires/partnerRecords";
import { exclusionsOf, marketingContacts, type StoredContact, toContactDraft } from "../contacts/contactRecords";
import { templates } from "../modeles/templateRecords";
import { automationRuns, automations, type Recipient, type StoredAutomation } from "./envoiRecords";
import { enqueue, minutesAfter } from "./queue";

export type AutomationEvent = { eventKey: string; person: Omit<Recipient, "contactId"> };

export const announceNewContacts = (own: Own, contacts: readonly StoredContact[]) =>
  trigger(own, "welcome", () => contacts.map((person) => ({ eventKey: `contact:${person.contactId}`, person })));

type InvoiceRef = { id: number; partnerId: number | null };

export const announceIssuedInvoice = (own: Own, invoice: InvoiceRef) =>
  trigger(own, "invoice_issued", () => invoiceEvents(own, invoice));

/** None for an invoice without a customer. */
export const invoiceEvents = (own: Own, { id, partnerId }: InvoiceRef): AutomationEvent[] => {
  const partner = own(partners).get(partnerId);
  return partner ? [{ eventKey: `invoice:${id}`, person: toContactDraft(partner) }] : [];
};

/** An automation stops when one of its templates is deleted. */
export const isRunning = (own: Own, { steps }: StoredAutomation) =>
  steps.every(({ templateId }) => own(templates).get(templateId));

/** Queues the steps of this trigger’s automations, once for each event. */
export const trigger = (
  own: Own,
  triggerKey: TriggerKey,
  eventsFor: (automation: StoredAutomation) => AutomationEvent[],
) => {
  if (!isModuleActive(own, "marketing")) return;
  for (const automation of own(automations).where({ triggerKey })) {
    if (!isRunning(own, automation)) continue;
    const runs = own(automationRuns).where({ automationId: automation.automationId });
    // Kept for each automation apart: invoice:7 handled by one can still start another. The set
    // isn't updated within a batch, so eventsFor must give distinct keys.
    const handled = new Set(runs.map(({ eventKey }) => eventKey));
    const events = eventsFor(automation).filter(
      ({ eventKey, person }) => !handled.has(eventKey) && v.is(contactEmail, person.email),
    );
    if (events.length > 0) run(own, automation, events);
  }
};

/** Somebody who is no contact gets the e-mail without becoming one: they have not agreed to campaigns. */
const run = (own: Own, { automationId, steps }: StoredAutomation, events: AutomationEvent[]) => {
  const isExcluded = exclusionsOf(own);
  const contacts = own(marketingContacts).all();
  const contactIds = new Map(contacts.map(({ email, contactId }) => [email, contactId]));
  for (const { eventKey, person } of events) {
    // The person may be a whole contact record, as in announceNewContacts; only these fields go
    // into the recipient.
    const { firstName, lastName, societe, telephone, partenaireId } = person;
    const email = person.email.toLowerCase();
    const contactId = contactIds.get(email) ?? null;
    const recipient = { email, firstName, lastName, societe, telephone, partenaireId, contactId };
    // Skipped before the run is recorded, so the same event can still start the automation if it
    // is announced again once the person is no longer excluded.
    if (isExcluded(recipient)) continue;
    own(automationRuns).add({ automationId, eventKey });
    for (const { templateId, subject, delayMinutes } of steps) {
      // Each delay counts from now, not from the step before: delays of 0 and 1440 give one e-mail
      // at once and one a day later.
      const dueAt = minutesAfter(now(), delayMinutes);
      enqueue(own, { campaignId: null, step: { automationId, templateId, subject }, recipient, dueAt });
    }
  }
};
