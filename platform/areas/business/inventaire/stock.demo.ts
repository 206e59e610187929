/*
 * Fills the demo grocery with a history of stock moves. Deliveries, transfers and sales are
 * planned for each stocked product, then adjustments and mistaken receptions are added to the same
 * list. The whole list is sorted from oldest to newest and replayed through addMove and
 * cancelMove, so demo data obeys the same stock rules as real requests, and a plan that takes out
 * more than is held makes the loading fail.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo } from "@platform/core/time";
import { articles, type StoredArticle } from "../articles/articleRecords";
import { warehouses } from "./depots";
import { addMove, cancelMove, type MoveInput } from "./moves";

/**
 * `days` counts back from today, so a larger number is an earlier move.
 */
type PlannedMove = { days: number; time: string; by: number; move: MoveInput; isMistake?: boolean };
type Places = { main: number; shop: number };

/** Their last delivery hasn't come. */
const runningLow = ["HUI-SOJ-1", "SUC-BLA-1", "EAU-SOU-150", "CAF-MOU-250", "YAO-NAT-100"];
const soldOut = ["VAN-SAM-3", "CHA-BOI-10"];

/**
 * Applied to the main warehouse, which must hold enough on that day. 47 days ago it has exactly
 * `minStock` left from the first round, since the second delivery comes 43 days ago at the
 * earliest.
 */
const adjustments: [days: number, sku: string, quantity: number, note: string][] = [
  [47, "BIE-BLO-65", -3, "Bouteilles cassées au déchargement"],
  [33, "HAR-BLA-KG", -1.25, "Écart de pesée à l’inventaire mensuel"],
  [33, "SAV-MEN-400", 4, "Savons retrouvés à l’inventaire mensuel"],
  [12, "FAR-BLE-1", -2, "Paquets abîmés par l’humidité"],
  [3, "OEU-FRA-12", -1, "Boîte tombée à la mise en rayon"],
];

const mistakes: [days: number, sku: string, quantity: number, note: string][] = [
  [26, "RIZ-ROU-5", 30, "Bon de livraison saisi deux fois"],
  [2, "LES-POU-1", 120, "Quantité saisie par erreur"],
];

export const stockDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  const [main = 0, shop = 0] = ["MAIN", "BOUT"].map((code) => own(warehouses).find({ code })?.depotId);
  const inMain = (sku: string) => ({ produitId: own(articles).find({ sku })?.id ?? 0, toWarehouseId: main });

  const planned: PlannedMove[] = own(articles)
    .where(({ active, articleType, minStock }) => active && articleType !== "service" && minStock > 0)
    .flatMap((article) => planRestocking(article, { main, shop }));
  for (const [days, sku, quantity, note] of adjustments) {
    const move: MoveInput = { moveType: "adjustment", ...inMain(sku), quantity, note };
    planned.push({ days, time: "14:10", by: demo.hanta, move });
  }
  for (const [days, sku, quantity, note] of mistakes) {
    const move: MoveInput = { moveType: "in", ...inMain(sku), quantity, note };
    planned.push({ days, time: "09:40", by: demo.noro, move, isMistake: true });
  }

  // addMove checks the stock as it stands when called, so a sale replayed before its delivery
  // would be refused. Times have two-digit hours and minutes, so comparing them as text follows
  // the clock.
  planned.sort((one, other) => other.days - one.days || one.time.localeCompare(other.time));
  for (const { days, time, by, move, isMistake } of planned) {
    const added = addMove(own, move, by, daysAgo(days, time));
    // Cancelled at once, before any later move can use up the mistaken quantity.
    if (isMistake) cancelMove(own, added, demo.hanta, daysAgo(days, "13:05"));
  }
};

/** Two rounds of delivery, transfer to the shop and sales, over four months. The id spreads products over the days. */
const planRestocking = ({ id: produitId, sku, minStock }: StoredArticle, { main, shop }: Places) => {
  // All moves of a product shift by the same 0 to 39 days, which keeps their order. Product 5
  // shifts by 35, so its first delivery is 115 days old, at 05:25.
  const step = (days: number, hour: string, move: MoveInput): PlannedMove => ({
    days: days + ((produitId * 7) % 40),
    time: `${hour}:${10 + ((produitId * 13) % 50)}`,
    by: produitId % 3 ? demo.noro : demo.hanta,
    move,
  });
  const receive = (days: number, quantity: number) => {
    const note = `Bon de livraison BL-${4000 - days * 10 + produitId}`;
    return step(days, "05", { moveType: "in", produitId, quantity, toWarehouseId: main, note });
  };
  const transfer = (days: number, quantity: number) =>
    step(days, "07", { moveType: "transfer", produitId, quantity, fromWarehouseId: main, toWarehouseId: shop });
  const sell = (days: number, quantity: number) =>
    step(days, "14", { moveType: "out", produitId, quantity, fromWarehouseId: shop, note: "Ventes de la boutique" });

  // With a `minStock` of 12 and id 5, 48 come in, 36 go to the shop and 25 are sold, leaving 12 in
  // main and 11 in the shop. `minStock` must be at least `produitId % 4`, or the sale exceeds the
  // shop's stock.
  const firstRound = [receive(80, 4 * minStock), transfer(76, 3 * minStock), sell(42, 2 * minStock + (produitId % 4))];
  // What the shop holds after one more transfer of `minStock`: 11 + 12 = 23 in that example.
  // Selling it all empties both places; a product running low sells 19 and keeps 4.
  const left = 2 * minStock - (produitId % 4);
  if (soldOut.includes(sku)) return [...firstRound, transfer(20, minStock), sell(1, left)];
  if (runningLow.includes(sku)) return [...firstRound, transfer(20, minStock), sell(1, left - Math.ceil(minStock / 3))];
  return [...firstRound, receive(4, (2 + (produitId % 3)) * minStock), transfer(1, minStock)];
};
