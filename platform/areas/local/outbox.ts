import type { Area } from "@platform/core/area";
import { formatMoment, html, sendPage } from "@platform/core/html";
import { publicScope } from "@platform/core/scopes";

/** The page on which a person reads the e-mails that the platform would have sent. */
export const outbox: Area = ({ get }) => {
  get("/", publicScope, ({ reply }) => reply.redirect("/outbox"));
  get("/outbox", publicScope, ({ outbox: { all }, reply }) => {
    const emails = all().map(
      ({ to, subject, text, sentAt }) => html`
        <article>
          <h2>${subject}</h2>
          <small>À ${to}, ${formatMoment(sentAt)}</small>
          <pre>${linkAddresses(text)}</pre>
        </article>`,
    );
    return sendPage(reply, "E-mails", emails.length > 0 ? emails : html`<p>Aucun e-mail n’a encore été envoyé.</p>`);
  });
};

const linkAddresses = (text: string) =>
  text.split(/(https?:\/\/\S+)/).map((part, index) => (index % 2 ? html`<a href="${part}">${part}</a>` : part));
