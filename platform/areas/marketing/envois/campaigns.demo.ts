/*
 * Fills the demo grocery with a believable sending history: three campaigns in the past, one
 * scheduled, one draft and two automations. It goes through the same functions as the routes and
 * the scheduler, with past moments passed in, so statuses and rates come out of real records.
 * Contacts, audiences and templates must exist first, since campaigns look them up by name.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { type Own, ownedBy } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { daysAgo } from "@platform/core/time";
import { audiences } from "../contacts/contactRecords";
import { readContactsCsv } from "../contacts/contactsCsv";
import { saveContacts } from "../contacts/saveContacts";
import { templates } from "../modeles/templateRecords";
import { addCampaign, scheduleCampaign, startCampaign } from "./campaigns";
import { recordClick, recordOpening } from "./emailLinks";
import { automations, marketingEmails } from "./envoiRecords";
import { type Mailer, minutesAfter, sendDueEmails } from "./queue";
import { failingAddress } from "./simulatedTransport";

/**
 * `age` is in days. `opens` includes `clicks`: with 8 and 2, ranks 0 and 1 get a click, which
 * records an opening too, and ranks 2 to 7 get an opening alone.
 */
const pastCampaigns = [
  { name: "Lancement de la lettre", template: "Bienvenue", audience: null, age: 24, opens: 8, clicks: 2 },
  { name: "Épices à prix doux", template: "Offre du mois", audience: "Clients fidèles", age: 13, opens: 5, clicks: 3 },
  {
    name: "Arrivages pour les tables",
    template: "Arrivages de la semaine",
    audience: "Restaurateurs",
    age: 4,
    opens: 3,
    clicks: 1,
  },
];

const demoAutomations = [
  { name: "Merci pour l’abonnement", triggerKey: "subscription_created", template: "Bienvenue" },
  { name: "Avant la fin de l’abonnement", triggerKey: "subscription_expiring", template: "Offre du mois" },
] as const;

export const marketingCampaignsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  // The outbox is left to what happens from now on.
  const mailer: Mailer = { store, own, origin: () => "", outbox: { send: () => {} } };
  // Saved before the campaigns start, because each start reads its recipients at that moment. The
  // campaign without an audience then has a failure to show.
  saveContacts(own, readContactsCsv(`email,firstName,lastName\n${failingAddress},Boîte,Indisponible`, "csv").contacts);

  for (const { name, template, audience, age, opens, clicks } of pastCampaigns) {
    const campaign = draft(own, name, template, audience);
    const start = daysAgo(age, "06:00");
    startCampaign(own, { ...campaign, scheduledAt: start }, start);
    // An hour apart, until a failing e-mail is given up.
    for (const hours of [0, 1, 2])
      sendDueEmails(mailer, minutesAfter(start, 60 * hours), { spent: 0, most: Number.POSITIVE_INFINITY });
    // Failed e-mails are left out, so that openings and clicks fall on delivered ones. If fewer
    // were sent than `opens` asks for, slice takes what there is.
    const sent = own(marketingEmails).where({ campaignId: campaign.campaignId, status: "sent" });
    for (const [rank, email] of sent.slice(0, opens).entries())
      (rank < clicks ? recordClick : recordOpening)(own, email, daysAgo(age, "11:00"));
  }

  // A negative age lies ahead: this one leaves in six days.
  scheduleCampaign(own, draft(own, "Épices pour les tables", "Offre du mois", "Restaurateurs"), daysAgo(-6, "06:00"));
  draft(own, "Arrivages de la boutique", "Arrivages de la semaine", "Clients fidèles");

  for (const { name, triggerKey, template } of demoAutomations) {
    const { templateId } = orRefuse(own(templates).find({ name: template }), template);
    const steps = [{ templateId, stepOrder: 1, delayMinutes: 0, subject: null, config: {} }];
    const automation = { name, description: null, triggerKey, triggerFilters: {}, status: "active", steps } as const;
    // Added directly, without the checks of the creation route. The creation date matters: a paid
    // period that began within these twenty days still counts for "subscription_created".
    own(automations).add({ ...automation, authorId: demo.hanta, createdAt: daysAgo(20) });
  }
};

const draft = (own: Own, name: string, template: string, audience: string | null) => {
  const { templateId, subject, html, designJson } = orRefuse(own(templates).find({ name: template }), template);
  const audienceId = audience ? orRefuse(own(audiences).find({ name: audience }), audience).audienceId : null;
  return addCampaign(own, demo.hanta, { name, templateId, audienceId, subject, html, designJson, variables: {} });
};
