/*
 * Plugs CRM contacts into the shared spreadsheet import. For each import, createImporter reads the
 * stored contacts once and gives the shared routes what they need to check a row, create a contact
 * and word a fault. Duplicates are found by comparing identity keys, against the stored contacts
 * and against the rows already checked. Contacts go in through importContact, so an import sets
 * off no automation rule.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import * as v from "valibot";
import { crmPartnerInputSchema } from "@/business/partenaires/records/crmPartner";
import { nationalDigits } from "@/business/references/records/partner";
import { optionWordsOf } from "@/business/spreadsheets/records/importPreview";
import { partnerImportFields } from "@/business/spreadsheets/records/partnerImportFields";
import { inputConfig, parseInput } from "@/core/records/inputs";
import { foldText } from "../../business/import/checkSheet";
import { type Importer, importRoutes } from "../../business/import/importRoutes";
import { partners } from "../../business/partenaires/partnerRecords";
import { countryOf } from "../../workspace/lieux";
import { mayCreate } from "../scopes";
import { importContact, splitContact } from "./contactRecords";

type PartnerField = (typeof partnerImportFields)[number];

const mostContacts = 500;

const requiredKeys = ["name", "type", "naturePartenaire"] as const;
/**
 * Every key is optional here, so checkValues reports only values that are present and wrong. A
 * missing required cell gets its own words from describeCell.
 */
const partialRowSchema = v.partial(
  v.pick(crmPartnerInputSchema, ["name", ...partnerImportFields.map(({ key }) => key)]),
);
const rowSchema = v.required(partialRowSchema, requiredKeys);

export const contactImport: Area = (tools) =>
  importRoutes(tools, "/api/crm/partners/import", mayCreate, partnerImportFields, createImporter, {
    mostRows: mostContacts,
  });

const createImporter = ({ own }: { own: Own }): Importer<PartnerField> => {
  // Read once, so that a file of 500 rows doesn't go through all contacts 500 times. Contacts
  // created later by this importer are not added to it.
  const stored = new Set(
    own(partners)
      .all()
      .flatMap(listIdentities)
      .map(({ key }) => key),
  );
  const inFile = new Set<string>();

  return {
    country: countryOf(own),
    // Remembers each row, so it must run once per row and in the file's order. A second call for
    // the same row would report it as a duplicate of itself.
    check: (item) => {
      const identities = listIdentities(item);
      const ofStored = identities.find(({ key }) => stored.has(key));
      const ofFile = identities.find(({ key }) => inFile.has(key));
      // Only after both lookups, or the row would match its own keys. A row with errors is
      // remembered too, so a later row with the same e-mail address is still reported.
      for (const { key } of identities) inFile.add(key);
      const errors = checkValues(item);
      // A row that matches both a stored contact and an earlier row gets the first message only.
      if (ofStored) errors.push(`Doublon : un contact porte déjà ${ofStored.words}.`);
      else if (ofFile) errors.push(`Doublon : une autre ligne du fichier porte ${ofFile.words}.`);
      return errors;
    },

    create: (item) => {
      // Parsed with the strict schema, in which the three required keys must be present.
      // splitContact then parts the shared partner's fields from those of the CRM profile.
      const { partner, profile } = splitContact(parseInput(rowSchema, item));
      return importContact(own, partner, profile);
    },

    // A field without options gives an empty list of words, and the sentence then ends after
    // "obligatoire".
    describeCell: (field, fault) => {
      const words = optionWordsOf(field).join(", ");
      if (fault === "invalid") return `« ${field.label} » doit valoir : ${words}.`;
      return `« ${field.label} » est obligatoire${words && ` : ${words}`}.`;
    },
  };
};

type Identifiable = Partial<Record<"name" | "email" | "telephone" | "reference" | "identifiantFiscal", string | null>>;

/** What no two contacts share. Namesakes are told apart by their telephone, or without one by their e-mail address. */
const listIdentities = ({ name, email, telephone, reference, identifiantFiscal }: Identifiable) => {
  // The labels serve both as words for the message and as a prefix of the key, so a reference
  // never matches an equal tax number. A name with a telephone is keyed by both. With an e-mail
  // address alone it gets no name key, as the address already tells it apart. With neither, the
  // key is the name and an empty number, so two bare namesakes are duplicates.
  const texts = {
    "cette adresse e-mail": email,
    "cette référence": reference,
    "cet identifiant fiscal": identifiantFiscal,
    "ce nom, avec les mêmes coordonnées": name && (telephone || !email) && `${name}|${nationalDigits(telephone ?? "")}`,
  };
  // Empty or missing texts give no key. Otherwise all contacts without a reference would be
  // duplicates of each other.
  return Object.entries(texts).flatMap(([words, text]) => (text ? [{ words, key: `${words}:${foldText(text)}` }] : []));
};

/** The values that the contact form would refuse: a malformed address, a text that is too long. */
const checkValues = (item: object) => {
  // Only the issues are used. The parsed output is dropped, since create parses the row again.
  const { issues = [] } = v.safeParse(partialRowSchema, item, inputConfig);
  return issues.map((issue) => {
    const field = partnerImportFields.find(({ key }) => key === v.getDotPath(issue));
    return `« ${field?.label} » : ${issue.message}`;
  });
};
