/*
 * Offers two pairs of routes, one for CVs and one for letters, that turn an HTML snapshot sent by
 * the client into a PDF. A request route finds the saved document in the workspace, prints and
 * charges through printPdf, records the download and answers with a token. The matching GET route
 * hands over the file for that token.
 */
import type { Area } from "@platform/core/area";
import { moduleScope } from "@platform/core/scopes";
import * as v from "valibot";
import { parseInput, recordId, requiredText } from "@/core/records/inputs";
import { cvRegistryModelIds } from "@/documents/records/cvModelIds";
import { savedCvs, savedLetters } from "../savedDocuments";
import { recordDownload } from "../stats/downloads";
import { frozenHtmlInput, pdfFileNameInput, pdfRouteOptions, printPdf, sendPrintedPdf } from "./pdfJobs";
import { retainPrinter } from "./printer";

const snapshot = { html: frozenHtmlInput, nom: requiredText(1000) };
const cvPdfInput = v.object({ ...snapshot, cvId: recordId(), modelCv: v.picklist(cvRegistryModelIds) });
const letterPdfInput = v.object({ ...snapshot, filename: pdfFileNameInput });

/** The PDFs of CVs and letters: one request prints the snapshot, a second fetches the file by its token. */
export const tasmioPdfs: Area = ({ get, withoutTransaction, onClose }) => {
  const mayRead = moduleScope("tasmio", "tasmio.read");

  withoutTransaction.post(
    "/api/tasmio/telechargement/request",
    mayRead,
    async (context) => {
      const { html, nom, cvId, modelCv } = parseInput(cvPdfInput, context.body);
      // Looked up before printing, so an id that isn't in this workspace ends the request before
      // any charge.
      const { id } = context.own(savedCvs).require(cvId, "Ce CV n’existe pas.");
      const charge = { reason: `PDF du CV de ${nom}`, referenceType: "cv", referenceId: id };
      const token = await printPdf(context, html, charge);
      // Comes after printPdf, so a print that throws leaves no download in the statistics.
      recordDownload(context, { type: "cv", model: modelCv });
      return { token, modelCv };
    },
    pdfRouteOptions,
  );
  get("/api/tasmio/telechargement/pdf/:token", mayRead, sendPrintedPdf);

  withoutTransaction.post(
    "/api/tasmio/documents/:id/pdf/request",
    mayRead,
    async (context) => {
      // Unlike the CV route, which takes the model from the request, this one takes type and model
      // from the stored letter.
      const { documentId, type, modele } = context
        .own(savedLetters)
        .require(context.params.id, "Ce document n’existe pas.");
      const { html, nom } = parseInput(letterPdfInput, context.body);
      const charge = { reason: `PDF de « ${nom} »`, referenceType: type, referenceId: documentId };
      const token = await printPdf(context, html, charge);
      recordDownload(context, { type, model: modele });
      return { token };
    },
    pdfRouteOptions,
  );
  get("/api/tasmio/documents/pdf/:token", mayRead, sendPrintedPdf);

  // retainPrinter runs now, when the area is set up, and what it returns is run on closing.
  onClose(retainPrinter());
};
