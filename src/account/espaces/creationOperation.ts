import * as v from "valibot";
import { read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { answerParser, filledText, openObject } from "@/core/records/answers";
import { optionalId } from "@/core/records/inputs";

const operationSchema = openObject({
  operationId: filledText,
  nom: filledText,
  status: v.picklist(["running", "completed", "failed"]),
  startedAt: filledText,
  finishedAt: v.nullable(v.string()),
  espaceId: optionalId,
});
/** How far the platform is with the person's latest new workspace. */
export type EspaceCreationOperation = v.InferOutput<typeof operationSchema>;

export const parseEspaceCreationOperation = answerParser(
  v.nullable(operationSchema),
  () => "État de création d’espace invalide.",
);

/** Null when there is none, or when its good end has been told already. */
export const loadEspaceCreationOperation = () =>
  utilisateurClient.request("/espaces/creation-operation", read).then(parseEspaceCreationOperation);
