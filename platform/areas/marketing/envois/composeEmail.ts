/*
 * Turns a marketing template’s content into the HTML and text that leave, with the list of
 * addresses behind its tracked links. The position in `links` is the number in the tracked
 * address, so the list must be stored with the e-mail for its links to work.
 */
import { html } from "@platform/core/http/html";
import { decodeEntities, toPlainText } from "@platform/core/http/markupText";
import type { EmailContent } from "@/modules/marketing/records/template";

/**
 * The white space required before href keeps an attribute such as data-href from being taken for
 * it.
 */
const webLink = /(<a\s[^<>]*?(?<=\s)href\s*=\s*)(?:"(https?:\/\/[^"<>]+)"|'(https?:\/\/[^'<>]+)')/gi;

/** Adds what every marketing e-mail carries: tracked links, the picture that reports its opening, and the way out. */
export const composeEmail = (content: EmailContent, senderName: string, linkRoot: string) => {
  const links: string[] = [];
  const body = content.html.replace(webLink, (link, start: string, doubleQuoted?: string, singleQuoted?: string) => {
    const target = decodeEntities(doubleQuoted ?? singleQuoted ?? "");
    if (!URL.canParse(target)) return link;
    // push gives the new length, so the first link becomes number 0.
    return `${start}"${linkRoot}/links/${links.push(new URL(target).href) - 1}"`;
  });

  const notice = `Vous recevez cet email de la part de ${senderName}.`;
  const footer = html`<p style="margin: 24px 0; font: 13px/1.5 sans-serif; color: #55677a; text-align: center">
    ${notice} <a href="${linkRoot}/unsubscribe" style="color: inherit">Se désabonner</a>
    <img src="${linkRoot}/open" width="1" height="1" alt="" />
  </p>`.markup;
  const bodyEnd = body.includes("</body>") ? body.lastIndexOf("</body>") : body.length;

  const shown = body.slice(0, bodyEnd);
  // A comment that the template leaves open would hide the way out.
  const commentEnd = shown.lastIndexOf("<!--") > shown.lastIndexOf("-->") ? "-->" : "";

  return {
    html: shown + commentEnd + footer + body.slice(bodyEnd),
    text: `${toPlainText(body)}\n\n${notice}\nSe désabonner : ${linkRoot}/unsubscribe`,
    links,
  };
};
