import { expect, test } from "vitest";
import { ApiHttpError, ApiNetworkError } from "@/core/records/apiErrors";
import { signInErrorMessage } from "./describeFailure";
import { readRefusal } from "./readRefusal";

const refusal = (message: string, fieldErrors: Record<string, string[]>) =>
  new ApiHttpError(400, { code: "invalidPayload", message, details: null, fieldErrors, requestId: "r1" });

test.each([
  ["a sentence for the whole", refusal("Refusé.", {}), "Refusé.", {}],
  ["a field's sentence once", refusal("Trop court.", { nom: ["Trop court."] }), null, { nom: "Trop court." }],
  ["both, when they differ", refusal("Refusé.", { nom: ["Court.", "Vide."] }), "Refusé.", { nom: "Court. Vide." }],
  ["what is wrong with another step's field", refusal("Pris.", { email: ["Pris."] }), "Pris.", {}],
  ["an outage", new ApiNetworkError(null), "Le serveur est momentanément inaccessible.", {}],
  ["what is no error", 404, "Une erreur invalide a interrompu la connexion.", {}],
])("a form shows %s", (_name, failure, error, fieldErrors) =>
  expect(readRefusal(failure, ["nom"], signInErrorMessage)).toEqual({ error, fieldErrors }),
);
