/*
 * Lets someone order, on a small HTML page, that the next PDF request or file download fails with
 * a chosen status. The form posts a step and a status, which wait as a record in the store.
 * Whoever calls takePrinterFault for that step removes the record and gets a Refusal built from
 * it, or null if nothing was ordered.
 */
import type { Area } from "@platform/core/area";
import { html, sendPage } from "@platform/core/http/html";
import { Refusal } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";

/**
 * Keyed by the values of statuses, because takePrinterFault looks up the code and message by the
 * status that was ordered. A status added to one needs an entry in the other.
 */
const refusals = {
  402: ["insufficientCredit", "Il ne reste pas assez de crédits dans cet espace."],
  403: ["forbidden", "Vous n’avez pas accès à ce document."],
  404: ["routeNotFound", "Ce document n’existe pas."],
  500: ["internalError", "Le PDF n’a pas pu être créé."],
} as const;
const statuses = [402, 403, 404, 500] as const;

const steps = { request: "La prochaine demande de PDF", file: "Le prochain téléchargement du fichier" };

/**
 * Form fields arrive as text, so the status is converted before it is compared: "402" becomes 402
 * and passes, while "abc" becomes NaN and is refused.
 */
const faultInput = v.object({
  step: v.picklist(["request", "file"]),
  status: v.pipe(v.string(), v.transform(Number), v.picklist(statuses)),
});
type PrinterFault = v.InferOutput<typeof faultInput> & { faultId: number };

const faults = collection<PrinterFault>()("printerFaults", "faultId");

/** Simulates a PDF service that refuses: the page on which the person who runs the platform orders the next failure. */
export const printerFaults: Area = ({ get, post }) => {
  get("/printer", publicScope, ({ store, reply }) => {
    const forms = Object.entries(steps).map(([step, label]) => {
      const ordered = store(faults)
        .all()
        .find((fault) => fault.step === step);
      return html`<article>
        <h2>${label}</h2>
        <small>${ordered ? `échouera une fois, avec le statut ${ordered.status}` : "se passera normalement"}</small>
        <form method="post" action="/printer">
          <input type="hidden" name="step" value="${step}" />
          ${statuses.map((status) => html`<button name="status" value="${status}">Répondre ${status}</button>`)}
        </form>
      </article>`;
    });
    return sendPage(reply, "Pannes de PDF", forms);
  });

  post("/printer", publicScope, ({ store, body, reply }) => {
    const fault = parseInput(faultInput, body);
    // Takes away an order that still waits for this step, so the last click wins: 402 followed by
    // 500 leaves just the 500.
    takePrinterFault(store, fault.step);
    store(faults).add(fault);
    return reply.redirect("/printer", 303);
  });
};

/** The refusal that was ordered for this step, once. */
export const takePrinterFault = (store: Store, step: PrinterFault["step"]) => {
  const fault = store(faults).find({ step });
  if (!fault) return null;
  store(faults).remove(fault.faultId);
  const [code, message] = refusals[fault.status];
  // Returned, not thrown, so the caller decides when the step fails.
  return new Refusal(fault.status, code, message);
};
