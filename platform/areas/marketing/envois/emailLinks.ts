/*
 * Answers the addresses carried by a sent e-mail: the opening picture, the tracked links and the
 * unsubscribe page. Each request goes through withEmail, which finds the e-mail by its token and
 * hands the route that workspace’s records and name. An unknown token or link number ends on the
 * same notice page, with status 404.
 */
import { espaces } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { hashSecret } from "@platform/core/auth/secrets";
import { html } from "@platform/core/http/html";
import { sendNoticePage, sendPublicPage } from "@platform/core/http/publicPage";
import { type Own, ownedBy } from "@platform/core/own";
import { publicScope } from "@platform/core/scopes";
import { now } from "@platform/core/time";
import type { FastifyReply } from "fastify";
import { refusalsOf } from "../contacts/contactRecords";
import { unsubscribe } from "../contacts/saveContacts";
import { marketingEmails, type StoredEmail } from "./envoiRecords";
import { emailLinksPath } from "./queue";

const path = `${emailLinksPath}/:token`;
const transparentPixel = Buffer.from("R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7", "base64");

/** What the links of an e-mail reach. They work even while the module is off: a refusal must always be heard. */
export const emailLinkRoutes: Area = ({ get, post }) => {
  get(`${path}/open`, publicScope, (context) =>
    withEmail(context, ({ own, email }) => {
      recordOpening(own, email);
      return context.reply.header("cache-control", "no-store").type("image/gif").send(transparentPixel);
    }),
  );

  get(`${path}/links/:rank`, publicScope, (context) =>
    withEmail(context, ({ own, email }) => {
      // The visitor is sent only to an address stored with the e-mail, never to one from the
      // request. A number past the end, or text that gives NaN, finds nothing.
      const target = email.links[Number(context.params.rank)];
      if (!target) return sendUnknownLink(context.reply);
      recordClick(own, email);
      return context.reply.redirect(target);
    }),
  );

  // It only asks: mail filters open every link of an e-mail.
  get(`${path}/unsubscribe`, publicScope, (context) =>
    withEmail(context, (link) => {
      const { own, email, senderName } = link;
      // Someone who has already refused is told so and isn’t asked again.
      if (refusalsOf(own)(email.recipient)) return sendUnsubscribed(context.reply, link);
      return sendPublicPage(
        context.reply,
        "Se désabonner",
        html`<p>Touchez « Me désabonner » : ${senderName} n’écrira plus à ${email.recipient.email}.</p>
          <form method="post"><button>Me désabonner</button></form>`,
      );
    }),
  );

  post(`${path}/unsubscribe`, publicScope, (context) =>
    withEmail(context, (link) => {
      // The whole person is passed on instead of a contact’s id, because an invoice’s customer may
      // be no contact and can still refuse.
      const { contactId, ...person } = link.email.recipient;
      unsubscribe(link.own, person);
      return sendUnsubscribed(context.reply, link);
    }),
  );
};

/**
 * Keeps the first moment: a second opening leaves `openedAt` as it was.
 */
export const recordOpening = (own: Own, { emailId, openedAt }: StoredEmail, at = now()) =>
  own(marketingEmails).change(emailId, { openedAt: openedAt ?? at });

/** A click proves an opening, which a reader that loads no pictures doesn’t report. */
export const recordClick = (own: Own, { emailId, openedAt, clickedAt }: StoredEmail, at = now()) =>
  own(marketingEmails).change(emailId, { openedAt: openedAt ?? at, clickedAt: clickedAt ?? at });

type EmailLink = { own: Own; email: StoredEmail; senderName: string };

/**
 * The request names no workspace, so the e-mail is looked for across all of them, by the hash
 * since the token itself isn’t stored. From there on `own` is bound to the e-mail’s workspace, and
 * what a route records lands there.
 */
const withEmail = ({ store, params, reply }: RouteContext, answer: (link: EmailLink) => FastifyReply) => {
  const email = store.acrossEspaces(marketingEmails).find({ tokenHash: hashSecret(params.token ?? "") });
  if (!email) return sendUnknownLink(reply);
  return answer({ own: ownedBy(store, email.espaceId), email, senderName: store(espaces).require(email.espaceId).nom });
};

const sendUnknownLink = (reply: FastifyReply) =>
  sendNoticePage(reply.status(404), "Lien introuvable", "Ce lien est incomplet. Ouvrez-le de nouveau depuis l’email.");

const sendUnsubscribed = (reply: FastifyReply, { email, senderName }: EmailLink) =>
  sendNoticePage(reply, "Désabonnement enregistré", `${senderName} n’écrira plus à ${email.recipient.email}.`);
