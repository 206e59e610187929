import { html } from "@platform/core/http/html";
import type { EmailContent } from "@/modules/marketing/records/template";

const webLink = /(<a\s[^<>]*?(?<=\s)href\s*=\s*)(?:"(https?:\/\/[^"<>]+)"|'(https?:\/\/[^'<>]+)')/gi;

/** Adds what every marketing e-mail carries: tracked links, the picture that reports its opening, and the way out. */
export const composeEmail = (content: EmailContent, senderName: string, linkRoot: string) => {
  const links: string[] = [];
  const body = content.html.replace(webLink, (link, start: string, doubleQuoted?: string, singleQuoted?: string) => {
    const target = decodeEntities(doubleQuoted ?? singleQuoted ?? "");
    if (!URL.canParse(target)) return link;
    return `${start}"${linkRoot}/links/${links.push(new URL(target).href) - 1}"`;
  });

  const notice = `Vous recevez cet email de la part de ${senderName}.`;
  const footer = html`<p style="margin: 24px 0; font: 13px/1.5 sans-serif; color: #55677a; text-align: center">
    ${notice} <a href="${linkRoot}/unsubscribe" style="color: inherit">Se désabonner</a>
    <img src="${linkRoot}/open" width="1" height="1" alt="" />
  </p>`.markup;
  const bodyEnd = body.includes("</body>") ? body.lastIndexOf("</body>") : body.length;

  return {
    html: body.slice(0, bodyEnd) + footer + body.slice(bodyEnd),
    text: `${toPlainText(body)}\n\n${notice}\nSe désabonner : ${linkRoot}/unsubscribe`,
    links,
  };
};

const characters: Record<string, string> = { amp: "&", lt: "<", gt: ">", quot: '"', nbsp: " " };

const decodeEntities = (text: string) =>
  text.replace(/&(?:(amp|lt|gt|quot|nbsp)|#(\d{1,6}|x[\da-fA-F]{1,5}));/g, (entity, name = "", code?: string) =>
    code ? String.fromCodePoint(Number(`0${code}`)) : (characters[name] ?? entity),
  );

export const toPlainText = (markup: string) =>
  decodeEntities(
    markup
      .replace(/<!--[\s\S]*?(-->|$)|<(head|style|script)\b[\s\S]*?(<\/\2>|$)/gi, "")
      .replace(/\s+/g, " ")
      .replace(/<(br|\/p|\/div|\/h\d|\/li|\/tr)\b[^<>]*>/gi, "\n")
      .replace(/<[^<>]*>/g, ""),
  )
    .split("\n")
    .map((line) => line.trim())
    .filter(Boolean)
    .join("\n");
