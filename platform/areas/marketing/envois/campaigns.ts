/*
 * Creates, schedules, sends and lists marketing campaigns. A campaign is stored as a draft, and
 * scheduling or starting it writes one queued e-mail for each recipient, which the queue then
 * sends. Apart from draft and scheduled, the status isn’t stored but worked out from those
 * e-mails, and it decides whether a campaign may be sent again. The demo data calls the same
 * functions with moments of its own.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { isPast, now } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import { groupBy } from "@/core/values/groupBy";
import { searchRows } from "@/core/values/searchRows";
import { momentOfLocalTime, withOffset } from "@/core/values/timeZones";
import {
  type CampaignInput,
  campaignInputSchema,
  canSendCampaign,
  type MarketingCampaign,
  noContacts,
  scheduleInputSchema,
} from "@/modules/marketing/records/campaign";
import { audiences, marketingContacts, recipientsOf } from "../contacts/contactRecords";
import { requireSubject, templates } from "../modeles/templateRecords";
import { mayChange, mayCreate, mayRead } from "../scopes";
import { campaigns, marketingEmails, type StoredCampaign, type StoredEmail } from "./envoiRecords";
import { measure } from "./measure";
import { enqueue, sendDueEmails } from "./queue";

export const campaignRoutes: Area = ({ get, post }) => {
  get("/api/marketing/campaigns", mayRead, ({ own, espace, query }) =>
    searchRows(listCampaigns(own, espace.fuseauHoraire), query.search, ({ name, subject, audienceName }) => [
      name,
      subject,
      audienceName,
    ]),
  );

  post("/api/marketing/campaigns", mayCreate, ({ own, utilisateur, body }) => {
    const { campaignId } = addCampaign(own, utilisateur.utilisateurId, parseInput(campaignInputSchema, body));
    return { campaignId };
  });

  post("/api/marketing/campaigns/:id/schedule", mayChange, ({ own, espace, params, body }) => {
    const campaign = requireUnsent(own, params.id);
    // The date comes without an offset and is read on the workspace’s clock: at +03:00, 09:30
    // becomes 06:30 UTC. A day that the calendar lacks, such as 31 April, gives no moment.
    const moment = momentOfLocalTime(parseInput(scheduleInputSchema, body).scheduledAt, espace.fuseauHoraire);
    if (!moment) throw invalidField("scheduledAt", "Cette date n’existe pas dans le fuseau horaire de l’espace.");
    if (isPast(moment)) throw invalidField("scheduledAt", "Cette date est déjà passée. Choisissez une date à venir.");
    scheduleCampaign(own, campaign, moment);
  });

  post("/api/marketing/campaigns/:id/send-now", mayChange, (context) => {
    const { own, params } = context;
    if (startCampaign(own, requireUnsent(own, params.id)) === 0) throw nobodyToWriteTo(own);
    // What was just queued is due at once, so the queue is worked here instead of at the
    // scheduler’s next turn.
    sendDueEmails(context);
  });
};

/**
 * Tells two empty results apart: contacts exist but none of them can be written to, or there are
 * no contacts yet. Only the second carries `noContacts` as its details.
 */
const nobodyToWriteTo = (own: Own) =>
  own(marketingContacts).all().length > 0
    ? new Refusal(409, "invalidState", "Aucun contact de cette audience n’accepte de recevoir vos emails.")
    : new Refusal(409, "invalidState", "Ajoutez d’abord vos clients : Contacts, « Synchroniser les partenaires ».", {
        details: noContacts,
      });

/**
 * Checks the template, the audience and the subject before anything is written. A null
 * `audienceId` is accepted and means every contact who may be written to. With both dates null,
 * statusOf reads the new campaign as a draft.
 */
export const addCampaign = (own: Own, authorId: number, input: CampaignInput) => {
  if (!own(templates).get(input.templateId)) throw invalidField("templateId", "Ce modèle n’existe pas.");
  if (input.audienceId !== null && !own(audiences).get(input.audienceId))
    throw invalidField("audienceId", "Cette audience n’existe pas.");
  requireSubject(input);
  return own(campaigns).add({ ...input, authorId, scheduledAt: null, startedAt: null });
};

/**
 * Guards both scheduling and sending. The status is worked out afresh from the e-mails, so a
 * campaign whose sending failed can pass again while one that was sent is refused.
 */
const requireUnsent = (own: Own, id: string | undefined) => {
  const campaign = own(campaigns).require(id, "Cette campagne n’existe pas.");
  const status = statusOf(campaign, own(marketingEmails).where({ campaignId: campaign.campaignId }));
  if (!canSendCampaign({ status })) throw new Refusal(409, "invalidState", "Cette campagne a déjà été envoyée.");
  requireSubject(campaign);
  return campaign;
};

export const scheduleCampaign = (own: Own, campaign: StoredCampaign, scheduledAt: string) => {
  // statusOf looks at `startedAt` first, so a failed campaign has to lose it to show as scheduled
  // again.
  own(campaigns).change(campaign.campaignId, { scheduledAt, startedAt: null });
  queueCampaign(own, campaign, scheduledAt);
};

/** Its audience is read again, since it may have changed while the campaign waited. Gives the number of e-mails. */
export const startCampaign = (own: Own, campaign: StoredCampaign, at = now()) => {
  // One that is sent by hand leaves now, whatever date it had to come.
  const scheduledAt = campaign.scheduledAt && campaign.scheduledAt < at ? campaign.scheduledAt : at;
  // One that was due at 06:30 and is started at 06:31 keeps 06:30 as its scheduled moment. One
  // that was due tomorrow and is sent by hand now gets the present moment in both fields.
  own(campaigns).change(campaign.campaignId, { scheduledAt, startedAt: at });
  return queueCampaign(own, campaign, at);
};

/** An address has one e-mail for each campaign, however often the campaign is queued. */
const queueCampaign = (own: Own, { campaignId, audienceId }: StoredCampaign, dueAt: string) => {
  const emails = own(marketingEmails);
  const attempted = new Map<string, StoredEmail>();
  for (const email of emails.where({ campaignId })) {
    // An e-mail that was never attempted is dropped and written anew below, with the current
    // audience and date. Moving a campaign from 09:00 to 10:00 therefore leaves one line for each
    // person, due at 10:00.
    if (email.attempts === 0) emails.remove(email.emailId);
    else attempted.set(email.recipient.email, email);
  }
  const contacts = recipientsOf(own, audienceId);
  // The three named fields are taken out so that what remains is a Recipient.
  for (const { espaceId, consentStatus, consentSource, ...recipient } of contacts) {
    const earlier = attempted.get(recipient.email);
    // An address that was already attempted gets no second line. If its e-mail failed, that same
    // line becomes due again; if it was sent, it stays as it is.
    if (!earlier) enqueue(own, { campaignId, step: null, recipient, dueAt });
    else if (earlier.status === "failed") emails.change(earlier.emailId, { dueAt });
  }
  // Counts the contacts, not the lines added. A failed campaign that is sent again adds no line,
  // and must not be taken for one with nobody to write to.
  return contacts.length;
};

/**
 * The order of the tests matters. One queued e-mail is enough for "sending", and one sent is
 * enough for "sent", so two sent and one failed give "sent". A started campaign without any e-mail
 * gives "failed".
 */
const statusOf = ({ scheduledAt, startedAt }: StoredCampaign, emails: readonly StoredEmail[]) => {
  if (!startedAt) return scheduledAt ? "scheduled" : "draft";
  if (emails.some(({ status }) => status === "queued")) return "sending";
  return emails.some(({ status }) => status === "sent") ? "sent" : "failed";
};

/** The newest first. One that has not started counts the people whom it would reach now. */
export const listCampaigns = (own: Own, timeZone: string): MarketingCampaign[] => {
  // Grouped once, so that the e-mails aren’t searched again for each campaign. Those of
  // automations fall under null, which no campaign asks for.
  const emailsByCampaign = groupBy(own(marketingEmails).all(), ({ campaignId }) => campaignId);
  return own(campaigns)
    .all()
    .reverse()
    .map((campaign) => {
      const { campaignId, name, subject, audienceId, scheduledAt, startedAt } = campaign;
      const emails = emailsByCampaign.get(campaignId) ?? [];
      const { sentEmails, openRate, clickRate } = measure(emails);
      return {
        campaignId,
        name,
        subject,
        audienceName: own(audiences).get(audienceId)?.name ?? null,
        status: statusOf(campaign, emails),
        sentCount: sentEmails,
        totalRecipients: startedAt ? emails.length : recipientsOf(own, audienceId).length,
        openRate,
        clickRate,
        scheduledAt: scheduledAt && withOffset(scheduledAt, timeZone),
      };
    });
};
