import type { FastifyReply } from "fastify";

/** Markup whose interpolated values have been escaped. */
export class Html {
  constructor(readonly markup: string) {}
}

const entities: Record<string, string> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;", "'": "&#39;" };

const render = (value: unknown): string => {
  if (value instanceof Html) return value.markup;
  if (Array.isArray(value)) return value.map(render).join("");
  // What `condition && markup` leaves.
  if (value === false) return "";
  return String(value ?? "").replace(/[&<>"']/g, (character) => entities[character] ?? "");
};

export const html = (strings: TemplateStringsArray, ...values: unknown[]) =>
  new Html(strings.map((text, index) => text + render(values[index])).join(""));

const style = `
  :root { color-scheme: light dark; font: 15px/22px Inter, system-ui, sans-serif }
  body { max-width: 720px; margin: 0 auto; padding: 24px 16px }
  h1 { font-size: 22px } h2 { font-size: 17px; margin: 0 } p { margin: 4px 0 }
  nav { display: flex; flex-wrap: wrap; gap: 4px 16px }
  article { border-top: 1px solid #8886; padding: 16px 0; overflow-wrap: anywhere }
  small { opacity: .75 } pre { font: inherit; white-space: pre-wrap; margin: 8px 0 }
  form { display: flex; flex-wrap: wrap; gap: 8px; margin-top: 8px } button, input { font: inherit; padding: 8px 12px }
`;

/** A page of the local platform itself, for the person who runs it. */
export const sendPage = (reply: FastifyReply, title: string, content: Html | Html[]) =>
  reply.type("text/html; charset=utf-8").send(
    html`<!doctype html>
      <html lang="fr">
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>${title} · Plateforme locale</title>
        <style>${new Html(style)}</style>
        <nav>
          <a href="/outbox">E-mails</a>
          <a href="/authenticator">Codes de connexion</a>
          <a href="/verifications">Vérifications</a>
          <a href="/bug-reports">Signalements</a>
          <a href="/printer">Pannes de PDF</a>
          <a href="/assistant">Pannes d’IA</a>
        </nav>
        <h1>${title}</h1>
        ${content}
      </html>`.markup,
  );

export const formatMoment = (moment: string) =>
  new Date(moment).toLocaleString("fr-FR", { dateStyle: "long", timeStyle: "short" });
