/*
 * Renders the public capture form, either empty or filled again after a refused attempt. The texts
 * typed and the refusal's field errors are both looked up by input name, so one name ties together
 * an input, its value and its message. The names must also match those that the submission schema
 * reads.
 */
import { randomUUID } from "node:crypto";
import { type Html, html } from "@platform/core/http/html";
import { sendPublicPage } from "@platform/core/http/publicPage";
import type { Refusal } from "@platform/core/refusal";
import type { FastifyReply } from "fastify";

/**
 * These rules only help the visitor's browser. The server parses each submission again, since a
 * post may come without this page.
 */
const inputs = [
  { name: "name", label: "Nom *", rules: html`autocomplete="name" required minlength="2" maxlength="180"` },
  { name: "email", label: "E-mail", rules: html`type="email" autocomplete="email" maxlength="180"` },
  { name: "telephone", label: "Téléphone", rules: html`type="tel" autocomplete="tel" minlength="3" maxlength="64"` },
  { name: "company", label: "Société", rules: html`autocomplete="organization" maxlength="180"` },
];

type Attempt = { typed: Record<string, string>; refusal: Refusal };

/** After a refused attempt, the form comes back as it was typed, with its errors. */
export const sendFormPage = (
  reply: FastifyReply,
  { title, espaceName }: { title: string; espaceName: string },
  attempt?: Attempt,
) => {
  const typed = attempt?.typed ?? {};
  const errors = attempt?.refusal.extras.fieldErrors ?? {};
  // The website input is hidden, so its error could not be shown beside it. It gives a general
  // message that doesn't tell which field was the cause.
  const failure = errors.website ? "Votre demande n’a pas pu être envoyée." : attempt?.refusal.message;
  // The website field is left out on purpose. With an error on that field alone this stays false,
  // and the general message appears above the form. With an error on a visible field, the message
  // beside that field is enough.
  const hasFieldError = [...inputs.map(({ name }) => name), "message", "consent"].some((name) => errors[name]);
  // The described-by id must equal the one that field gives to its error paragraph, such as
  // email-error, for a screen reader to read it out. Several faulty inputs may carry autofocus,
  // and the browser focuses the first.
  const bind = (name: string) =>
    html`name="${name}" ${errors[name] && html`aria-invalid="true" aria-describedby="${name}-error" autofocus`}`;
  const field = (name: string, label: Html) =>
    html`<div>${label}${errors[name] && html`<p id="${name}-error" class="error" role="alert">${errors[name]}</p>`}</div>`;

  // Each rendering draws a new request key. Two presses on one page send the same key and count
  // once, while a form shown again after a refusal starts with a fresh one.
  return sendPublicPage(
    reply,
    title,
    html`<p>Laissez un e-mail ou un téléphone pour que nous puissions vous répondre.</p>
      <form method="post">
        ${failure && !hasFieldError ? html`<p class="error" role="alert">${failure}</p>` : ""}
        ${inputs.map(({ name, label, rules }) =>
          field(name, html`<label>${label}<input ${bind(name)} ${rules} value="${typed[name]}" /></label>`),
        )}
        ${field(
          "message",
          html`<label>Message<textarea ${bind("message")} rows="4" maxlength="2000">${typed.message}</textarea></label>`,
        )}
        ${field(
          "consent",
          html`<label class="consent">
            <input type="checkbox" ${bind("consent")} value="true" required ${typed.consent && "checked"} />
            J’accepte que ces informations soient utilisées par ${espaceName} pour me recontacter.
          </label>`,
        )}
        <div hidden><input name="website" autocomplete="off" /></div>
        <input type="hidden" name="requestKey" value="${randomUUID()}" />
        <button>Envoyer ma demande</button>
      </form>`,
  );
};
