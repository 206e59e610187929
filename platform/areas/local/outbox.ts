import type { Area } from "@platform/core/area";
import { formatMoment, html, sendPage } from "@platform/core/http/html";
import { orRefuse } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";

/** As in a mail reader, no script runs and no form is sent. Pictures come from this machine only. */
const mailReaderPolicy = "sandbox allow-popups; default-src 'none'; style-src 'unsafe-inline'; img-src 'self' data:";

const mostShown = 200;
const longestText = 5000;

/** The page on which a person reads the latest e-mails that the platform would have sent. */
export const outbox: Area = ({ get }) => {
  get("/", publicScope, ({ reply }) => reply.redirect("/outbox"));
  get("/outbox", publicScope, ({ outbox: { all }, reply }) => {
    const latest = all().slice(0, mostShown);
    const emails = latest.map(
      ({ emailId, to, subject, text, hasMarkup, sentAt }) => html`
        <article>
          <h2>${subject}</h2>
          <small>À ${to}, ${formatMoment(sentAt)}</small>
          <pre>${linkAddresses(text.slice(0, longestText))}</pre>
          ${hasMarkup && html`<a href="/outbox/${emailId}">Ouvrir l’e-mail mis en page</a>`}
        </article>`,
    );
    return sendPage(reply, "E-mails", emails.length > 0 ? emails : html`<p>Aucun e-mail n’a encore été envoyé.</p>`);
  });

  get("/outbox/:emailId", publicScope, ({ outbox, params, reply }) => {
    const markup = orRefuse(outbox.get(params.emailId)?.html, "Cet e-mail n’existe pas.");
    return reply.header("content-security-policy", mailReaderPolicy).type("text/html; charset=utf-8").send(markup);
  });
};

const linkAddresses = (text: string) =>
  text.split(/(https?:\/\/\S+)/).map((part, index) => (index % 2 ? html`<a href="${part}">${part}</a>` : part));
