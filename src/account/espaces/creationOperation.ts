import { read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import {
  nullable,
  oneOf,
  readNonEmptyString,
  readNullablePositiveInteger,
  readNullableString,
  readWithMessage,
  requireApiObject,
} from "@/core/records/checks";

const readOperation = (value: unknown, path: string) => {
  const record = requireApiObject(value, path);
  return {
    operationId: readNonEmptyString(record, "operationId", path),
    nom: readNonEmptyString(record, "nom", path),
    status: oneOf(["running", "completed", "failed"])(record, "status", path),
    startedAt: readNonEmptyString(record, "startedAt", path),
    finishedAt: readNullableString(record, "finishedAt", path),
    espaceId: readNullablePositiveInteger(record, "espaceId", path),
  };
};
/** How far the platform is with the person's latest new workspace. */
export type EspaceCreationOperation = ReturnType<typeof readOperation>;

export const parseEspaceCreationOperation = (value: unknown) =>
  readWithMessage(
    () => nullable(readOperation)(value),
    () => "État de création d’espace invalide.",
  );

/** Null when there is none, or when its good end has been told already. */
export const loadEspaceCreationOperation = () =>
  utilisateurClient.request("/espaces/creation-operation", read).then(parseEspaceCreationOperation);
