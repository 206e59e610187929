/*
 * Checks the guards on the two answers of the server, the token and then the file, and the names
 * under which PDFs are saved.
 */
import { expect, test } from "vitest";
import { cvPdfFileName } from "./downloadCvPdf";
import { documentPdfFileName } from "./exportDocumentPdf";
import { parsePdfTokenResponse, validatePdfResponse } from "./pdfDownloadValidation";

/**
 * The 4 of 4c7b is the version digit of the UUID; the table below turns it into a 1 to have it
 * refused.
 */
const token = "0b6f1c1e-5d3a-4c7b-9a10-2f4e6d8c0a1b";

test.each([
  [[token], "doit être un objet strict"],
  [{ token, expires: 1 }, "doit contenir uniquement token"],
  [{ token: token.toUpperCase() }, "jeton PDF UUID canonique"],
  [{ token: token.replace("-4c", "-1c") }, "jeton PDF UUID canonique"],
  [{ token: `${token}/../x` }, "jeton PDF UUID canonique"],
])("the token answer %j is refused", (body, message) => expect(() => parsePdfTokenResponse(body)).toThrow(message));

// Parameters after the type are ignored, but capitals are not accepted. "%PDF" is one byte short
// of the signature, while "<html>" is long enough and fails on its content.
test.each([
  ["application/pdf; charset=binary", "%PDF-1.7", "%PDF-1.7"],
  ["APPLICATION/PDF", "%PDF-1.7", "Le serveur fournit le type de contenu invalide APPLICATION/PDF."],
  ["application/pdf", "%PDF", "Le serveur fournit un PDF vide ou tronqué."],
  ["application/pdf", "<html>", "Le serveur ne fournit pas la signature PDF attendue."],
])("a file of type %s that begins with %s", async (type, body, outcome) => {
  const file = validatePdfResponse(new Response(body, { headers: { "content-type": type } }), "Le serveur");
  // An accepted file gives its text and a refused one its message, so one table covers both.
  expect(await file.then((blob) => blob.text()).catch(({ message }) => message)).toBe(outcome);
});

test("file names are safe to save", () => {
  expect(documentPdfFileName({ titre: "Lettre de motivation – Développeur Web" })).toBe(
    "lettre-de-motivation-developpeur-web.pdf",
  );
  expect(documentPdfFileName({ titre: "?!" })).toBe("document-tasmio.pdf");
  expect(cvPdfFileName("Rakoto d’Ivato")).toBe("Cv de Rakoto d’Ivato.pdf");
  expect(cvPdfFileName('Rabe/Solo "Coco"')).toBe("Cv de Rabe Solo Coco.pdf");
});
