import type { Area } from "@platform/core/area";
import { readPicture, storePicture, type UploadedFile } from "@platform/core/http/uploads";
import { turnOf } from "@platform/core/takeTurn";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { retainPrinter } from "../pdf/printer";
import { savedCvs } from "../savedDocuments";
import { cvNotFound, mayUseTasmio } from "../tasmioDocuments";
import { cutOutBackground } from "./cutOutBackground";

const uploadInput = v.object({ kind: v.picklist(["photo", "signature"]), cvId: v.optional(v.string()) });

const photoOf = (files: UploadedFile[]) => files.find(({ field }) => field === "photo");

/** The photos and signatures of CVs and letters. Both routes answer without the envelope. */
export const tasmioPictures: Area = ({ post, withoutTransaction, onClose }) => {
  // Only the file is stored: the editor puts its path in the document, with its next save.
  post("/api/tasmio/upload_photo", mayUseTasmio, ({ own, store, body, files }) => {
    const { kind, cvId } = parseInput(uploadInput, body);
    if (cvId !== undefined) own(savedCvs).require(cvId, cvNotFound);
    const path = storePicture(store, "tasmio", photoOf(files), "photo");
    return { success: true, [kind === "signature" ? "signatureImage" : "photo"]: path };
  });

  withoutTransaction.post("/api/tasmio/remove-background", mayUseTasmio, async (context) => {
    const picture = readPicture(photoOf(context.files), "photo");
    return context.reply.type("image/png").send(await cutOutBackground(picture, turnOf(context)));
  });

  onClose(retainPrinter());
};
