/*
 * Fills the demo grocery with a past for its equipment, then brings the books in line with it.
 * Small builders turn a line of `histories` into a write, which is run later with the asset and
 * the day it happened. The writes go through the same functions as the application’s own routes,
 * so the demo obeys the same rules on dates, places and owners. Once all the steps are in,
 * depreciation is booked and the suspense account is settled, in that order.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { type Own, ownedBy } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import { daysAgo } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import { totalsOf } from "@/core/values/amounts";
import {
  type AssetRepairForm,
  type AssetUpgradeForm,
  assetRepairSchema,
  assetUpgradeSchema,
  newRepair,
  newUpgrade,
  toRepairBody,
} from "@/modules/assets/records/repair";
import type { AssetTransferInput } from "@/modules/assets/records/transfer";
import type { AssetEventType, AssetRepairType } from "@/modules/assets/records/words";
import { postedLines } from "../../comptabilite/books/balances";
import { bookDemoEntry } from "../../comptabilite/books/books.demo";
import { assets, requireAsset, type StoredAsset } from "../collections";
import { addEvent, overrideValue } from "../fiche/detailRoutes";
import { bookDepreciation } from "../figures/bookDepreciation";
import { addRepair, addTransfer, addUpgrade } from "./historyWrites";

/**
 * One step waiting to be recorded. `day` plays the part of today for the function that it calls,
 * which is how a step lands in the past.
 */
type Write = (context: { own: Own; store: Store }, asset: StoredAsset, day: string) => unknown;

/**
 * The details are laid over an empty form, turned into a request body and parsed by the schema, so
 * a demo repair that the form’s rules would refuse fails here too.
 */
const repair =
  (repairType: AssetRepairType, issue: string, solution: string, details: Partial<AssetRepairForm>): Write =>
  ({ own }, asset, day) => {
    const body = toRepairBody({ ...newRepair, repairType, issue, solution, ...details });
    return addRepair(own, asset, parseInput(assetRepairSchema, body), day);
  };

/**
 * `details` comes last and may replace a default: the van’s box costs 4 200 000, of which it
 * states that 3 900 000 are capitalized.
 */
const upgrade =
  (title: string, upgradeCost: number, details: Partial<AssetUpgradeForm>): Write =>
  ({ own }, asset, day) =>
    addUpgrade(own, asset, parseInput(assetUpgradeSchema, { ...newUpgrade, title, upgradeCost, ...details }), day);

/**
 * The empty `transferDate` is read as today by `addTransfer`, and today is the `day` passed beside
 * it. Both targets are spelled out as undefined, which leaves the place or the owner as it is.
 */
const transfer =
  (note: string, target: Partial<AssetTransferInput>): Write =>
  (context, asset, day) =>
    addTransfer(
      context,
      asset,
      { toLocationId: undefined, toOwnerId: undefined, transferDate: "", note, ...target },
      day,
    );

/**
 * For what has no record of its own. Repairs, upgrades and transfers add their line to the
 * timeline themselves, so an event for one of them would show it twice. A null cost means that
 * none is known.
 */
const event =
  (eventType: AssetEventType, title: string, cost: number | null, description = ""): Write =>
  ({ own }, asset, day) =>
    addEvent(own, asset, { eventType, title, description, cost, eventDate: day }, day);

/**
 * Replaces the asset’s value by a stated amount from `day` on, with the reason for it.
 */
const override =
  (amount: number, reason: string): Write =>
  ({ own }, asset, day) =>
    overrideValue(own, asset, { amount, reason }, day);

/**
 * The labour alone. A part’s price is added to it when the whole cost is worked out: the
 * showcase’s door costs 40 000 + 55 000 = 95 000.
 */
const work = (repairedBy: string, repairCost: number) => ({ repairedBy, repairCost });
const part = (partName: string, partPrice: number, oldSerial = "", newSerial = "") => ({
  partName,
  partPrice,
  oldSerial,
  newSerial,
});

const [coldService, garage, computerShop] = ["Froid Service Tana", "Garage Andry", "Info Dépannage"];
const [toShop, toStore] = [{ toLocationId: demo.boutique }, { toLocationId: demo.entrepot }];

/** By the asset’s `uid`, oldest first. */
const histories: Record<string, [ageInDays: number, write: Write][]> = {
  vitrine: [
    [1090, event("maintenance", "Nettoyage du condenseur", 60_000)],
    [
      870,
      repair("minor", "La porte ferme mal", "Joint remplacé", {
        ...work(coldService, 40_000),
        ...part("Joint de porte", 55_000),
      }),
    ],
    [700, transfer("Pendant la réfection du carrelage", toStore)],
    [686, transfer("Fin des travaux", toShop)],
    [
      520,
      upgrade("Éclairage LED et rideau de nuit", 480_000, {
        upgradeType: "performance",
        description: "Réduit la consommation pendant la nuit.",
        upgradedBy: coldService,
      }),
    ],
    [104, event("panne", "Arrêt du froid après un délestage", null, "Produits mis en chambre froide.")],
    [
      102,
      repair("major", "Compresseur grillé", "Compresseur remplacé, circuit rechargé", {
        ...work(coldService, 220_000),
        ...part("Compresseur", 890_000, "CP-4410", "CP-7782"),
      }),
    ],
  ],
  camionnette: [
    [1090, event("maintenance", "Révision des 10 000 km", 320_000)],
    [
      940,
      upgrade("Caisson isotherme", 4_200_000, {
        capitalizedAmount: 3_900_000,
        description: "Pour livrer les produits frais.",
        upgradedBy: "Carrosserie Fanilo",
      }),
    ],
    [720, event("maintenance", "Révision des 30 000 km", 410_000)],
    [
      610,
      repair("major", "L’embrayage patine", "Kit d’embrayage remplacé", {
        ...work(garage, 350_000),
        ...part("Kit d’embrayage", 780_000),
      }),
    ],
    [430, transfer("Pendant le congé de Mamy", { toOwnerId: demo.noro })],
    [400, transfer("Retour de congé", { toOwnerId: demo.mamy })],
    [165, event("maintenance", "Révision des 60 000 km", 520_000, "Vidange, filtres et plaquettes de frein.")],
    [
      38,
      repair("minor", "Démarrage difficile", "Batterie remplacée", {
        ...work(garage, 20_000),
        ...part("Batterie 70 Ah", 390_000, "BT-20871", "BT-55104"),
      }),
    ],
  ],
  groupe: [
    [750, event("maintenance", "Vidange et filtre à air", 85_000)],
    [
      460,
      upgrade("Démarrage automatique", 650_000, {
        upgradeType: "technical",
        description: "Prend le relais dès la coupure.",
      }),
    ],
    [380, event("maintenance", "Vidange et bougie", 95_000)],
    [
      71,
      repair("minor", "Tension instable", "Régulateur remplacé", {
        ...work("Électro Rabe", 60_000),
        ...part("Régulateur de tension", 145_000),
      }),
    ],
  ],
  congelateur: [
    [
      640,
      repair("minor", "Givre excessif", "Thermostat remplacé", {
        ...work(coldService, 45_000),
        ...part("Thermostat", 70_000),
      }),
    ],
    [135, repair("major", "Fuite de gaz", "Soudure et recharge", work(coldService, 280_000))],
    [9, event("panne", "Ne refroidit plus", null, "Devis demandé pour un compresseur.")],
    [6, override(250_000, "Estimation de reprise pour pièces")],
  ],
  portable: [
    [
      310,
      upgrade("Mémoire portée à 16 Go", 260_000, {
        upgradeType: "performance",
        description: "Deux barrettes de 8 Go.",
        upgradedBy: computerShop,
      }),
    ],
    [
      16,
      repair("minor", "Touches bloquées", "Clavier remplacé", {
        ...work(computerShop, 35_000),
        ...part("Clavier", 120_000),
      }),
    ],
  ],
  scooter: [[55, repair("minor", "Crevaison à l’arrière", "Chambre à air réparée", work(garage, 12_000))]],
  balance: [[200, event("maintenance", "Vérification métrologique", 45_000)]],
  "imprimante-tickets": [[3, event("panne", "Le massicot se bloque", null, "Déposée chez Info Dépannage.")]],
  velo: [[28, transfer("Rangé pour la saison des pluies", toStore)]],
};

/** What has happened to some of the grocery’s equipment, each step recorded on its day. */
export const historyDemo: DemoData = (store) => {
  // Everything is written within the grocery’s own records, so each `uid` in `histories` must be
  // an asset of that workspace.
  const own = ownedBy(store, demo.epicerie);
  for (const [uid, steps] of Object.entries(histories)) {
    // The steps have to stay oldest first, since a transfer dated before the asset’s latest one is
    // refused.
    for (const [age, write] of steps) {
      // The asset is read again at each step, because the step before may have moved it. With a
      // copy taken before the loop, the showcase’s return to the shop would be compared with the
      // place it had at the start, not with the store it was moved to 14 days earlier.
      const asset = requireAsset(own, uid);
      // Only the first ten characters of the timestamp are kept, which are the day.
      write({ own, store }, asset, daysAgo(age).slice(0, 10));
      // Set after the write, so the asset ends up last changed on the day of its latest step: 102
      // days ago for the showcase, 38 for the van. Lists sorted by `updatedAt` then follow the
      // told history and not the moment when the demo was filled.
      own(assets).change(asset.id, { updatedAt: daysAgo(age) });
    }
  }
  // Both need the complete history: a step added after them would be missing from the depreciation
  // and from the balance being settled.
  bookDepreciation(store, own);
  settleSuspense(own);
};

/** Purchases and upgrades wait in the suspense account until the accountant says how they were paid. */
const settleSuspense = (own: Own) => {
  // The balance is taken from the lines already posted, not written down as a figure, so it
  // follows any change to `histories`. The entry’s two lines are opposite amounts and sum to zero:
  // a balance of 500 000 gives -500 000 on 471 and 500 000 on 108.
  const { balance } = totalsOf(postedLines(own).filter(({ account }) => account.role === "suspense"));
  bookDemoEntry(own, {
    journal: "OD",
    date: daysAgo(15).slice(0, 10),
    description: "Matériel payé par l’exploitante",
    lines: [
      ["471", -balance],
      ["108", balance],
    ],
  });
};
