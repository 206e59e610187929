/*
 * Registers assets and changes them, keeping the purchase event and the purchase entry in the
 * books in step with the record. New input is completed from its category and type, then checked,
 * numbered and stored; a change is laid over the stored record and checked against it. Both paths
 * share the rules for blank values and the checks, which throw a refusal tied to a field. Checks
 * come before the record is written, so refused input leaves no half-made asset.
 */
import { randomUUID } from "node:crypto";
import { membres } from "@platform/core/accounts";
import { todayOf } from "@platform/core/calendar/todayOf";
import { nextNumber } from "@platform/core/numbering";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { now } from "@platform/core/time";
import { type AssetFields, hasLeftFleet } from "@/modules/assets/records/asset";
import { assetReference, assetReferenceStem } from "@/modules/assets/records/reference";
import { partners } from "../../business/partenaires/partnerRecords";
import { isFarAhead, monthsFrom } from "../../comptabilite/books/periods";
import { lieuRecords } from "../../workspace/lieux";
import { type AssetExtras, assetCategories, assetEvents, assets, assetTypes, type StoredAsset } from "../collections";
import { recordFigures } from "../figures/history";
import { correctPurchase, postPurchase } from "./purchaseEntry";

type Fields = AssetFields & AssetExtras;

/** As a request gives them: an empty text, and 0 for an id, mean none. What is undefined is not given. */
export type AssetChanges = Partial<Fields>;

/**
 * These four have no default, so a new asset must bring them; everything else can be filled in.
 */
export type NewAsset = AssetChanges & Pick<Fields, "name" | "typeId" | "purchaseDate" | "purchasePrice">;

/** A new asset’s fields, checked but not stored. What the input leaves out comes from its category and its type. */
export const draftAsset = (own: Own, input: NewAsset) => {
  // Looked up before the general checks because the defaults below are read from it.
  const type = own(assetTypes).find({ id: input.typeId, active: true });
  if (!type) throw invalidField("typeId", inactiveType);
  const category = own(assetCategories).get(input.categoryId);
  const { name, typeId, purchaseDate, purchasePrice } = input;
  // Later lines win: blanks first, then the defaults of type and category, then the input. A
  // category with no months, or 0, leaves the duration to the type: 60 over 36 gives 60, and 0
  // over 36 gives 36. An emptied input field becomes null and does replace a default. The code
  // comes last to stay a text, empty when the reference is still to be given.
  const fields: Fields = {
    ...blankFields,
    name,
    typeId,
    purchaseDate,
    purchasePrice,
    depreciationMethod: type.defaultDepreciationMethod,
    usefulLifeMonths: category?.defaultDepreciationMonths || type.defaultUsefulLifeMonths,
    decliningRate: type.defaultDecliningRate,
    residualValueAmount: type.defaultResidualValueAmount,
    residualValueRate: type.defaultResidualValueRate,
    stockTracking: type.stockTracking,
    maintenanceFrequencyDays: category?.maintenanceFrequencyDays || null,
    ...givenFields(input),
    code: input.code ?? "",
  };
  // Runs when no end was given. A start that was typed is kept, otherwise the purchase date
  // serves: 15 January 2026 and 12 months give 15 January 2027.
  if (category?.defaultWarrantyMonths && !fields.warrantyEndDate) {
    fields.warrantyStartDate ??= purchaseDate;
    fields.warrantyEndDate = sameDayLater(fields.warrantyStartDate, category.defaultWarrantyMonths);
  }
  checkAsset(own, fields);
  return fields;
};

/** Registers an asset and posts its purchase. Without a reference it gets the next one of its type, numbered on `day`. */
export const addAsset = (own: Own, input: NewAsset, day = todayOf(own), uid: string = randomUUID()) => {
  // Input is checked before a number is drawn, so a refused asset uses none up.
  const fields = draftAsset(own, input);
  fields.code ||= nextReference(own, fields.typeId, day);
  const exitDate = hasLeftFleet(fields.status) ? day : null;
  const asset = own(assets).add({
    ...fields,
    uid,
    exitDate,
    bookedDepreciation: [],
    depreciationBookedIn: null,
    updatedAt: now(),
    lastFinancialCalculationAt: now(),
  });
  // The type achat and the automatic mark are how changeAsset finds this event again when the
  // purchase is corrected. Changing either here means changing it there.
  own(assetEvents).add({
    assetId: asset.id,
    eventType: "achat",
    title: "Achat du bien",
    description: null,
    cost: asset.purchasePrice,
    eventDate: asset.purchaseDate,
    isAutomatic: true,
  });
  recordFigures(own, asset, "asset_create", null, day);
  postPurchase(own, asset);
  return asset;
};

/** A category of another type is cleared. A corrected purchase is corrected in the timeline and in the books too. */
export const changeAsset = (own: Own, before: StoredAsset, changes: AssetChanges, day = todayOf(own)) => {
  // Fields that the request doesn’t give keep their stored value.
  const fields = { ...before, ...givenFields(changes) };
  // A category equal to the former one passes the checks unexamined, so after a change of type it
  // has to be cleared here, or it would stay under a type it doesn’t belong to. A category sent
  // along with the new type is kept and checked against that type.
  const isCategoryKept = fields.categoryId === before.categoryId;
  if (isCategoryKept && fields.typeId !== before.typeId) fields.categoryId = null;
  checkAsset(own, fields, before);

  // The first day of leaving is kept through later changes, and is cleared when the status brings
  // the asset back.
  const exitDate = hasLeftFleet(fields.status) ? (before.exitDate ?? day) : null;
  const after = own(assets).change(before.id, { ...fields, exitDate, depreciationBookedIn: null, updatedAt: now() });
  // Compared on the stored result, so resending the same price and date touches neither the
  // timeline nor the books.
  if (after.purchasePrice !== before.purchasePrice || after.purchaseDate !== before.purchaseDate) {
    // Purchase events entered by hand are left as they are.
    for (const { id } of own(assetEvents).where({ assetId: after.id, eventType: "achat", isAutomatic: true }))
      own(assetEvents).change(id, { cost: after.purchasePrice, eventDate: after.purchaseDate });
    correctPurchase(own, before, after, day);
  }
  return after;
};

const inactiveType = "Choisissez un type actif de votre espace.";

/**
 * What a new asset holds when neither the input nor its type or category says otherwise. Fields
 * that take their default from the type are set in draftAsset instead.
 */
const blankFields = {
  description: null,
  categoryId: null,
  brand: null,
  model: null,
  serialNumber: null,
  barcodeValue: null,
  warrantyStartDate: null,
  warrantyEndDate: null,
  warrantyTerms: null,
  conditionStatus: "new",
  status: "active",
  locationId: null,
  ownerId: null,
  valueOverrideAmount: null,
  valueOverrideReason: null,
  stockQuantity: null,
  supplierPartnerId: null,
  macAddress: null,
  licenseKey: null,
  vehiclePlate: null,
  nextMaintenanceDate: null,
  stockMinimum: null,
} satisfies AssetChanges;

/**
 * Undefined has to go, since spreading it would wipe a stored value or a default. For example, a
 * name left undefined, an empty brand, an ownerId of 0 and a stockQuantity of 0 become a null
 * brand, a null ownerId and a stockQuantity of 0: zero means none for ids alone.
 */
const givenFields = (changes: AssetChanges): AssetChanges =>
  Object.fromEntries(
    Object.entries(changes)
      .filter(([, value]) => value !== undefined)
      .map(([field, value]) => [field, value === "" || (value === 0 && field.endsWith("Id")) ? null : value]),
  );

/** An asset may keep a type, a category, a place or an owner that is no longer active, but not move to one. */
const checkAsset = (own: Own, fields: Fields, before?: StoredAsset) => {
  const { code, typeId, purchaseDate, warrantyStartDate, warrantyEndDate } = fields;
  // A null id passes, and so does one equal to the stored id. For a new asset there is nothing
  // stored, so each id that is given must be found.
  const checkId = (field: Extract<keyof Fields, `${string}Id`>, find: (id: number) => unknown, message: string) => {
    const id = fields[field];
    if (id !== null && id !== before?.[field] && !find(id)) throw invalidField(field, message);
  };
  // The type is checked first, because the category check that follows searches within it.
  checkId("typeId", (id) => own(assetTypes).get(id)?.active, inactiveType);
  checkId(
    "categoryId",
    (id) => own(assetCategories).find({ id, typeId, active: true }),
    "Choisissez une catégorie active de ce type.",
  );
  checkId(
    "locationId",
    (id) => own(lieuRecords).find({ id, archiveLe: null }),
    "Choisissez un lieu actif de votre espace.",
  );
  checkId(
    "ownerId",
    (utilisateurId) => own(membres).find({ utilisateurId, status: "active" }),
    "Le propriétaire doit être un membre actif de votre espace.",
  );
  checkId("supplierPartnerId", (id) => own(partners).get(id), "Ce fournisseur n’existe pas.");
  // The lookup runs when the code differs from the stored one, so an asset never clashes with
  // itself.
  if (code !== before?.code && own(assets).find({ code }))
    throw invalidField("code", "Un autre asset porte déjà cette référence.");
  if (purchaseDate !== before?.purchaseDate && isFarAhead(own, purchaseDate))
    throw invalidField("purchaseDate", "Cette date est dans plus d’un an : vérifiez l’année.");
  // Dates written year first compare correctly as texts. A warranty may end on the day it starts.
  // Unlike the checks above, this one runs on unchanged dates too, since moving one date can break
  // the pair.
  if (warrantyStartDate && warrantyEndDate && warrantyEndDate < warrantyStartDate)
    throw invalidField("warrantyEndDate", "La fin de garantie ne peut pas précéder son début.");
};

/** Skips the references that were typed or imported. The counters are apart from the invoices’, whatever the prefix. */
export const nextReference = (own: Own, typeId: number, day: string, reserved?: ReadonlySet<string>) => {
  // The prefix and the padding belong to the type, so the type must exist even when no asset of it
  // does.
  const type = own(assetTypes).require(typeId);
  // Each pass draws a new number, so the loop moves past taken codes until one is free. With
  // F-2040-001 in the reserved set, a counter that starts at 1 gives F-2040-002. The reserved set
  // covers codes that are claimed but not stored yet.
  for (;;) {
    // What nextNumber returns is used just for its last part, after the final hyphen; the
    // reference itself is composed from the type and the day.
    const number = Number(
      nextNumber(own, `asset:${assetReferenceStem(type, day)}`)
        .split("-")
        .at(-1),
    );
    const code = assetReference(type, day, number);
    if (!reserved?.has(code) && !own(assets).find({ code })) return code;
  }
};

/** 31 January and one month give the last day of February. */
const sameDayLater = (date: string, months: number) => {
  // The starting day replaces the day of the end date when it is smaller: a start on the 15th with
  // an end on the 31st gives the 15th. Otherwise the end date stands, which covers months too
  // short for the starting day. Two-digit days compare correctly as texts.
  const { endDate } = monthsFrom(date, months, 1);
  return date.slice(8) < endDate.slice(8) ? endDate.slice(0, 8) + date.slice(8) : endDate;
};
