import * as v from "valibot";
import { read, update } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { answerParser, exactObject } from "@/core/records/answers";

const path = "/contacts/statusModifications";

const parseContactPreference = answerParser(
  exactObject({ allowAllContact: v.boolean() }),
  () => "La préférence de visibilité du contact ne respecte pas le contrat API.",
);

/** Whether everybody may write to the person, or only those who are in their contacts. */
export const contactPreferenceApi = Object.freeze({
  read: () => utilisateurClient.request(path, read).then(parseContactPreference),
  change: (allowAllContact: boolean) =>
    utilisateurClient.request(path, update({ allowAllContact })).then(parseContactPreference),
});
