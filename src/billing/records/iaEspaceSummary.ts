/*
 * Reads the summary of a workspace's AI credits and gives it back with its numbers converted and
 * its unknown top-level keys dropped. Small text, date and number schemas are the base of the
 * wallet and of the lists, and the types used elsewhere are inferred from the result. The first
 * fault found is told in French under a shortened name. The word tables beside it label operations
 * and movements for display.
 */
import * as v from "valibot";
import { answerParser, openObject, plainObject } from "@/core/records/answers";
import type { Words } from "@/core/values/words";

/**
 * Needs one character that isn't a space, but doesn't trim. This also keeps blank texts from
 * `Number`, which would turn them into 0.
 */
const text = v.pipe(v.string(), v.regex(/\S/));
const textOrNull = v.nullable(text);
/**
 * Stays a text: `Date.parse` only tests it.
 */
const date = v.pipe(
  text,
  v.check((moment) => !Number.isNaN(Date.parse(moment))),
);
/** Numbers may come as texts. */
const number = v.pipe(v.union([v.number(), v.pipe(text, v.transform(Number))]), v.finite());
/**
 * May be negative, as the `variation` of a movement needs.
 */
const wholeNumber = v.pipe(number, v.safeInteger());
/**
 * "12" becomes 12, while "1.5" fails as not whole and "-1" as below 0.
 */
const count = v.pipe(wholeNumber, v.minValue(0));

/** Records, which are all checked to be objects before the first is read. */
const listOf = <Entries extends v.ObjectEntries>(entries: Entries) =>
  v.pipe(v.array(plainObject), v.array(openObject(entries)));

const walletSchema = openObject({
  espaceId: count,
  periodeDebut: date,
  periodeFin: date,
  creditsInclusAttribues: count,
  soldeInclus: count,
  soldeAchete: count,
  reserveInclus: count,
  reserveAchete: count,
});

/**
 * The steps run in this order: the answer must be an object, then its wallet, and only then are
 * the members read. A missing wallet is thus told before a wrong `alerte`.
 */
const summarySchema = v.pipe(
  plainObject,
  v.looseObject({ wallet: plainObject }),
  v.object({
    alerte: v.boolean(),
    alerteUtilisateur: v.boolean(),
    wallet: walletSchema,
    disponible: count,
    usdParCredit: v.pipe(number, v.minValue(0)),
    limiteUtilisateur: count,
    utiliseUtilisateur: count,
    parFonctionnalite: listOf({ module: text, fonctionnalite: text, operations: count, credits: count }),
    parUtilisateur: listOf({ utilisateurId: count, email: textOrNull, credits: count }),
    parJour: listOf({ jour: date, credits: count }),
    operations: listOf({
      statut: v.picklist(["reservee", "terminee", "echouee", "a_rapprocher"]),
      id: text,
      module: text,
      fonctionnalite: text,
      creditsDebites: count,
      dateCreation: date,
      dateFin: v.nullable(date),
    }),
    mouvements: listOf({
      id: count,
      typeMouvement: text,
      origine: text,
      variation: wholeNumber,
      soldeApres: count,
      motif: textOrNull,
      dateCreation: date,
    }),
    packs: listOf({
      statutValeur: v.picklist(["provisoire", "mesure"]),
      prixUsd: v.pipe(number, v.gtValue(0)),
      code: text,
      titre: text,
      credits: count,
    }),
  }),
);

/** A workspace's AI wallet, and the use made of it in the current period. */
export type IaEspaceSummary = v.InferOutput<typeof summarySchema>;
export type IaOperation = IaEspaceSummary["operations"][number];

export const iaOperationWords = {
  reservee: ["En cours", "info"],
  terminee: ["Terminée", "good"],
  echouee: ["Échouée", "bad"],
  a_rapprocher: ["À vérifier", "warning"],
} satisfies Words<IaOperation["statut"]>;

/**
 * `typeMouvement` is any filled text in the schema, so a movement may have a type without a word
 * here.
 */
export const iaMovementWords = {
  allocation: "Allocation",
  achat: "Achat",
  consommation: "Utilisation",
  ajustement: "Correction",
  remboursement: "Remboursement",
  expiration: "Fin de période",
} satisfies Words;

/** "data.wallet.espaceId" is named "wallet.espaceId", "data.packs[0]" "packs.0", and "data.packs[0].code" "code". */
const nameOf = (path: string) => path.replace(/^data\.(\w+\[\d+\]\.)?/, "").replace(/\[(\d+)\]/, ".$1");

/**
 * When the answer itself isn't an object, the path is "data" without a dot, which `nameOf` leaves
 * as it is.
 */
export const parseIaEspaceSummary = answerParser(summarySchema, (path) => `La donnée IA ${nameOf(path)} est invalide.`);
