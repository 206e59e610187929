/*
 * Records repairs, upgrades and transfers, each with its line in the asset’s timeline. A write
 * checks its date and its targets first, then adds its record, then derives the timeline’s line
 * from what was saved, so a refused input leaves nothing behind. Repairs and upgrades pass through
 * `withHistory`, which also enters them in the financial history. Transfers change the asset
 * itself and are told by comparing it before and after.
 */
import { membres, personName, type Utilisateur, utilisateurs } from "@platform/core/accounts";
import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import type { AssetEvent } from "@/modules/assets/records/event";
import type { AssetRepairInput, AssetUpgradeInput } from "@/modules/assets/records/repair";
import type { AssetTransferInput } from "@/modules/assets/records/transfer";
import { lieuRecords } from "../../workspace/lieux";
import { assetEvents, assetRepairs, assetTransfers, assetUpgrades, type StoredAsset } from "../collections";
import { repairCostWithParts } from "../figures/figures";
import { withHistory } from "../figures/history";
import { changeAsset } from "../registre/assetWrites";

// Each write takes `today`, the day on which it is recorded, so that the demo can record its past.

/** Only `parts` counts: the flat fields repeat the same part. */
export const addRepair = (own: Own, asset: StoredAsset, input: AssetRepairInput, today = todayOf(own)) => {
  const repairDate = checkDate(asset, "repairDate", input.repairDate, today);
  // The row is added inside a function so that `withHistory` runs the write itself and can enter
  // it in the financial history.
  const write = () =>
    own(assetRepairs).add({
      assetId: asset.id,
      repairType: input.repairType,
      issue: input.issue || null,
      solution: input.solution || null,
      repairCost: input.repairCost,
      repairedBy: input.repairedBy || null,
      repairDate,
      parts: input.parts.map(({ partName, oldSerial, newSerial, price }, index) => ({
        id: index + 1,
        partName,
        oldSerial: oldSerial || null,
        newSerial: newSerial || null,
        price,
      })),
    });
  // The timeline’s line is built from the saved repair, so it must come after this.
  const repair = withHistory(own, asset, "repair_create", write, today);
  // The cost includes the parts: 30 000 of work and a part at 45 000 give 75 000. A repair with no
  // stated issue gets a general title.
  addToTimeline(own, asset, {
    eventType: "réparation",
    title: repair.issue ?? "Réparation",
    description: repair.solution,
    cost: repairCostWithParts(repair),
    eventDate: repairDate,
  });
  return repair;
};

export const addUpgrade = (own: Own, asset: StoredAsset, input: AssetUpgradeInput, today = todayOf(own)) => {
  const upgradeDate = checkDate(asset, "upgradeDate", input.upgradeDate, today);
  // `input` is spread first so that the lines below it win: empty texts become null, and an empty
  // date becomes the checked one.
  const write = () =>
    own(assetUpgrades).add({
      ...input,
      assetId: asset.id,
      description: input.description || null,
      upgradedBy: input.upgradedBy || null,
      upgradeDate,
    });
  const upgrade = withHistory(own, asset, "upgrade_create", write, today);
  // An upgrade with no cost, or a cost of 0, shows its capitalized amount instead.
  addToTimeline(own, asset, {
    eventType: "upgrade",
    title: upgrade.title,
    description: upgrade.description,
    cost: upgrade.upgradeCost || upgrade.capitalizedAmount,
    eventDate: upgradeDate,
  });
  return upgrade;
};

type Context = { own: Own; store: Store };

/** Moves the asset to a place, to an owner, or to both. */
export const addTransfer = (
  context: Context,
  asset: StoredAsset,
  { toLocationId, toOwnerId, ...input }: AssetTransferInput,
  today = todayOf(context.own),
) => {
  const { own } = context;
  // Only a place that isn’t archived, in this workspace, will do. An undefined target skips the
  // check, as it leaves the place unchanged.
  if (toLocationId && !own(lieuRecords).find({ id: toLocationId, archiveLe: null }))
    throw invalidField("toLocationId", "Choisissez un lieu actif de votre espace.");
  if (toOwnerId && !own(membres).find({ utilisateurId: toOwnerId, status: "active" }))
    throw invalidField("toOwnerId", "Le propriétaire doit être un membre actif de votre espace.");
  // A target that isn’t named counts as the current one, so the transfer is refused only if
  // neither the place nor the owner would change. For an asset at place 3 with owner 5, naming
  // place 3 alone is refused, but naming place 3 and owner 6 is accepted.
  if ((toLocationId ?? asset.locationId) === asset.locationId && (toOwnerId ?? asset.ownerId) === asset.ownerId)
    throw invalidField(
      "toLocationId",
      "Indiquez un autre emplacement ou un autre propriétaire. Pour reprendre le bien, retirez son propriétaire dans « Settings ».",
    );

  const transferDate = checkDate(asset, "transferDate", input.transferDate, today);
  // The latest transfer must stay the one that says where the asset is.
  const earlierTransfers = own(assetTransfers).where({ assetId: asset.id });
  // The same day is allowed: after a transfer on 2022-05-01, another on that day passes and one on
  // 2022-04-30 doesn’t.
  if (earlierTransfers.some((earlier) => earlier.transferDate > transferDate))
    throw invalidField("transferDate", "La date ne peut pas précéder le dernier transfert de ce bien.");

  // `asset` still holds the old place and owner, and `moved` the new ones; `recordMove` needs the
  // two to tell what changed.
  const moved = changeAsset(own, asset, { locationId: toLocationId, ownerId: toOwnerId }, today);
  return recordMove(context, asset, moved, transferDate, input.note);
};

/** The transfer and the line in the timeline of an asset that has changed place or owner. They name only what changed. */
export const recordMove = (
  { own, store }: Context,
  before: StoredAsset,
  after: StoredAsset,
  transferDate: string,
  note = "",
) => {
  // An unchanged place leaves both names undefined, which are saved as null. The places are read
  // by id whether archived or not, so an asset can leave one that has since been closed.
  const [fromPlace, toPlace] =
    before.locationId === after.locationId
      ? []
      : [before, after].map(({ locationId }) => own(lieuRecords).get(locationId)?.nom);
  // Users are read from the whole store, since their accounts are not records of the workspace.
  const [fromOwner, toOwner] =
    before.ownerId === after.ownerId ? [] : [before, after].map(({ ownerId }) => store(utilisateurs).get(ownerId));
  const describe = (place?: string, owner?: Utilisateur) =>
    [place, owner && personName(owner)].filter(Boolean).join(", ");
  const target = describe(toPlace, toOwner);

  // Names and e-mails are saved as they are on this day, not as ids, so renaming a place later
  // doesn’t rewrite past transfers.
  const transfer = own(assetTransfers).add({
    assetId: after.id,
    fromLocationName: fromPlace ?? null,
    toLocationName: toPlace ?? null,
    fromOwnerEmail: fromOwner?.email ?? null,
    toOwnerEmail: toOwner?.email ?? null,
    transferDate,
    note: note || null,
  });
  // `target` is empty when the change only took something away, such as an owner removed without a
  // successor. The title then says what ended, from the former place and owner.
  addToTimeline(own, after, {
    eventType: "transfert",
    title: target ? `Transfert vers ${target}` : `Fin d’affectation : ${describe(fromPlace, fromOwner)}`,
    description: transfer.note,
    cost: null,
    eventDate: transferDate,
  });
  return transfer;
};

/** An empty date is today. These records move the figures at once, so none is planned ahead. */
export const checkDate = (asset: StoredAsset, field: string, date: string, today: string) => {
  // Dates are compared as text, which works because year, month and day come in that order at
  // fixed lengths. The purchase day and today are both accepted.
  if (!date) return today;
  if (date < asset.purchaseDate) throw invalidField(field, "La date ne peut pas précéder l’achat du bien.");
  if (date > today) throw invalidField(field, "La date ne peut pas être dans le futur.");
  return date;
};

const addToTimeline = (own: Own, { id }: StoredAsset, event: Omit<AssetEvent, "id">) =>
  own(assetEvents).add({ ...event, assetId: id, isAutomatic: true });
