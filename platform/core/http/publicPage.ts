import type { FastifyReply } from "fastify";
import { type Html, html } from "./html";

// A page for a workspace’s own public. It may stand in an iframe of their website: it has no script, and loads nothing.

const headers = {
  "content-security-policy": "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'; base-uri 'none'",
  "cache-control": "no-store",
  "referrer-policy": "same-origin",
  "x-robots-tag": "noindex",
};

const style = html`<style>
  :root { color: #0d1b2b; background: #fff; font: 16px/22px Inter, system-ui, sans-serif; accent-color: #0f766e }
  * { box-sizing: border-box }
  main { max-width: 520px; margin: 0 auto; padding: 8px; overflow-wrap: anywhere }
  h1 { margin: 8px 0 4px; font-size: 20px; line-height: 26px; font-weight: 600 }
  p { margin: 4px 0 0; color: #55677a; font-size: 14px }
  form { display: grid; gap: 12px; margin-top: 16px }
  label { display: grid; gap: 4px }
  input, textarea, button { min-height: 44px; padding: 8px 12px; border: 1px solid #7f8fa0; border-radius: 8px; font: inherit }
  input, textarea { width: 100%; resize: vertical }
  button { border: 0; background: #0f766e; color: #fff; font-weight: 600; cursor: pointer }
  :focus-visible { outline: 2px solid #0f766e; outline-offset: 2px }
  [aria-invalid=true] { border-color: #c62828; outline-color: #c62828 }
  .consent { grid-template-columns: 20px 1fr; gap: 12px; align-items: center; min-height: 44px }
  .consent input { min-height: 20px; margin: 0 }
  .error { color: #c62828 }
</style>`;

export const sendPublicPage = (reply: FastifyReply, title: string, content: Html) =>
  reply
    .headers(headers)
    .type("text/html; charset=utf-8")
    .send(
      html`<!doctype html>
        <html lang="fr">
          <meta charset="utf-8" />
          <meta name="viewport" content="width=device-width" />
          <title>${title}</title>
          ${style}
          <main><h1>${title}</h1>${content}</main>
        </html>`.markup,
    );

export const sendNoticePage = (reply: FastifyReply, title: string, text: string) =>
  sendPublicPage(reply, title, html`<p role="status">${text}</p>`);
