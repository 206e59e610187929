import {
  apiDataError,
  type FieldReader,
  type FieldReaders,
  readMembers,
  readWithMessage,
  requireApiObject,
  requireArray,
} from "@/core/records/checks";
import type { Words } from "@/core/values/words";

/** A field whose `read` gives undefined for a wrong value. A failure names the bare field, except in the wallet. */
const kind =
  <Value>(read: (value: unknown) => Value | undefined): FieldReader<Value> =>
  (record, key, path) => {
    const value = read(record[key]);
    if (value === undefined) throw apiDataError(path === "wallet" ? `wallet.${key}` : key);
    return value;
  };

const orNull =
  <Value>(read: FieldReader<Value>): FieldReader<Value | null> =>
  (record, key, path) =>
    record[key] === null ? null : read(record, key, path);

const isText = (value: unknown): value is string => typeof value === "string" && value.trim() !== "";

/** Numbers may come as texts. */
const numberThat = (accepts: (number: number) => boolean) =>
  kind((value) => {
    const number = isText(value) ? Number(value) : value;
    return typeof number === "number" && Number.isFinite(number) && accepts(number) ? number : undefined;
  });

const count = numberThat((number) => Number.isSafeInteger(number) && number >= 0);
const flag = kind((value) => (typeof value === "boolean" ? value : undefined));
const text = kind((value) => (isText(value) ? value : undefined));
const date = kind((value) => (isText(value) && !Number.isNaN(Date.parse(value)) ? value : undefined));
const among = <Value extends string>(...values: Value[]) => kind((value) => values.find((known) => known === value));

const list =
  <Readers extends FieldReaders>(readers: Readers) =>
  (record: Record<string, unknown>, key: string) =>
    requireArray(record[key], key)
      .map((element, index) => requireApiObject(element, `${key}.${index}`))
      .map((element) => readMembers(element, key, readers));

const walletReaders = {
  espaceId: count,
  periodeDebut: date,
  periodeFin: date,
  creditsInclusAttribues: count,
  soldeInclus: count,
  soldeAchete: count,
  reserveInclus: count,
  reserveAchete: count,
};

const readSummary = (data: unknown) => {
  const wallet = requireApiObject(requireApiObject(data, "data").wallet, "wallet");
  return readMembers(data, "data", {
    alerte: flag,
    alerteUtilisateur: flag,
    wallet: () => readMembers(wallet, "wallet", walletReaders),
    disponible: count,
    usdParCredit: numberThat((amount) => amount >= 0),
    limiteUtilisateur: count,
    utiliseUtilisateur: count,
    parFonctionnalite: list({ module: text, fonctionnalite: text, operations: count, credits: count }),
    parUtilisateur: list({ utilisateurId: count, email: orNull(text), credits: count }),
    parJour: list({ jour: date, credits: count }),
    operations: list({
      statut: among("reservee", "terminee", "echouee", "a_rapprocher"),
      id: text,
      module: text,
      fonctionnalite: text,
      creditsDebites: count,
      dateCreation: date,
      dateFin: orNull(date),
    }),
    mouvements: list({
      id: count,
      typeMouvement: text,
      origine: text,
      variation: numberThat(Number.isSafeInteger),
      soldeApres: count,
      motif: orNull(text),
      dateCreation: date,
    }),
    packs: list({
      statutValeur: among("provisoire", "mesure"),
      prixUsd: numberThat((price) => price > 0),
      code: text,
      titre: text,
      credits: count,
    }),
  });
};

/** A workspace's AI wallet, and the use made of it in the current period. */
export type IaEspaceSummary = ReturnType<typeof readSummary>;
export type IaOperation = IaEspaceSummary["operations"][number];

export const iaOperationWords = {
  reservee: ["En cours", "info"],
  terminee: ["Terminée", "good"],
  echouee: ["Échouée", "bad"],
  a_rapprocher: ["À vérifier", "warning"],
} satisfies Words<IaOperation["statut"]>;

export const iaMovementWords = {
  allocation: "Allocation",
  achat: "Achat",
  consommation: "Utilisation",
  ajustement: "Correction",
  remboursement: "Remboursement",
  expiration: "Fin de période",
} satisfies Words;

export const parseIaEspaceSummary = (data: unknown) =>
  readWithMessage(
    () => readSummary(data),
    (path) => `La donnée IA ${path} est invalide.`,
  );
