import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { assertInventoryDashboard } from "@/business/inventaire/dashboard/assertInventoryDashboard";
import { inventaireApi } from "@/business/inventaire/inventaireApi";
import type { StockMoveRequest } from "@/business/inventaire/records/stock";
import { addMove } from "./moves";

const [main, shop, archived] = [1, 2, 3];

const start = async (sku = "VAN-SAM-3") => {
  const platform = await startTestPlatform();
  platform.become("hanta");
  const produitId = (await inventaireApi.products(sku))[0]?.produitId ?? 0;
  const move = (request: StockMoveRequest) => inventaireApi.createStockMove(produitId, request, crypto.randomUUID());
  return {
    stock: async () => (await inventaireApi.product(produitId)).product.quantity,
    receive: (quantity: number, toWarehouseId = main) => move({ moveType: "in", quantity, toWarehouseId }),
    transfer: (quantity: number, toWarehouseId = shop, fromWarehouseId = main) =>
      move({ moveType: "transfer", quantity, fromWarehouseId, toWarehouseId }),
    sell: (quantity: number) =>
      addMove(platform.own(), { moveType: "out", produitId, quantity, fromWarehouseId: main }, null),
  };
};

test("decimal quantities add up exactly, and no more can leave than a warehouse holds", async () => {
  const { stock, receive, transfer } = await start();
  await receive(0.1);
  await receive(0.2);
  expect(await stock()).toBe(0.3);
  await expect(transfer(0.31)).rejects.toThrow(
    "Stock insuffisant : il reste 0,3 dans « Dépôt principal », pour 0,31 à retirer.",
  );
  await transfer(0.3);
  expect(await inventaireApi.warehouseProducts(main, "VAN-SAM-3")).toEqual([]);
});

test.each([
  [0.125, 0.88, 0.875],
  [0.385, 0.62, 0.615],
])("what a sale of %s has left is transferred whole, as the %s that is shown", async (sold, shown, left) => {
  const { stock, receive, transfer, sell } = await start();
  await receive(1);
  sell(sold);
  expect(await transfer(shown)).toMatchObject({ quantity: left });
  expect(await inventaireApi.warehouseProducts(main, "VAN-SAM-3")).toEqual([]);
  expect(await stock()).toBe(left);
});

test("a reception is cancelled once, and only while its quantity is still in the warehouse", async () => {
  const { stock, receive, transfer } = await start();
  const reception = (await receive(10)).inventoryMoveId;
  const moved = (await transfer(4)).inventoryMoveId;
  await expect(inventaireApi.cancelMove(reception)).rejects.toThrow(
    "Annulation impossible : il reste 6 dans « Dépôt principal », pour 10 à retirer. Enregistrez d’abord",
  );
  await expect(inventaireApi.cancelMove(moved)).rejects.toThrow("Seuls les réceptions et les ajustements");

  await receive(4);
  expect(await inventaireApi.cancelMove(reception)).toMatchObject({ status: "cancelled" });
  await expect(inventaireApi.cancelMove(reception)).rejects.toThrow("déjà annulé");
  expect(await stock()).toBe(4);
});

// A count that has found 38 of 40 is corrected like a reception of 38 that was typed as 40.
test.each([
  { typed: 40, right: 38 },
  { typed: 40, right: 38, sold: 7 },
  { typed: 40, right: 38, transferred: 40 },
  { typed: 40, right: 38, sold: 7, transferred: 33 },
  { typed: 40, right: 38, sold: 7, transferred: 33, isRightReceived: true },
  { typed: 60, right: 30, transferred: 50 },
  { typed: 60, right: 30, transferred: 50, isRightReceived: true },
  { typed: 60, right: 30, sold: 20, transferred: 5, elsewhere: 100 },
])("whoever follows the refusals of a wrong reception ends with what is there: %o", async (given) => {
  const { typed, right, sold = 0, transferred = 0, elsewhere = 0 } = given;
  const { stock, receive, transfer, sell } = await start();
  if (elsewhere) await receive(elsewhere, shop);
  const { inventoryMoveId } = await receive(typed);
  if (sold) sell(sold);
  if (transferred) await transfer(transferred);

  let isRightReceived = given.isRightReceived ?? false;
  if (isRightReceived) await receive(right);
  const cancel = () =>
    inventaireApi.cancelMove(inventoryMoveId).then(
      () => null,
      ({ message }: Error) => message,
    );
  for (let advice = await cancel(); advice; advice = await cancel()) {
    expect(advice).toMatch(/enregistrez d’abord une nouvelle réception/i);
    const [, returned] =
      /réception est déjà enregistrée \? Transférez alors dans ce dépôt (\d+) depuis « Réserve/.exec(advice) ?? [];
    if (isRightReceived) await transfer(Number(returned), main, shop);
    else await receive(right);
    isRightReceived = true;
  }
  if (!isRightReceived) await receive(right);
  expect(await stock()).toBe(right + elsewhere - sold);
});

test("a service, an archived warehouse and a transfer on the spot are refused", async () => {
  const { receive, transfer } = await start();
  await expect(receive(1, archived)).rejects.toThrow("Choisissez un dépôt actif");
  await expect(transfer(1, main)).rejects.toThrow("doivent être différents");
  await expect((await start("LIV-VILLE")).receive(1)).rejects.toThrow("Un service n’a pas de stock.");
});

test("an alert lasts until the stock reaches its threshold", async () => {
  const { receive } = await start();
  const alerts = async () => {
    const { lowStock, outOfStock } = assertInventoryDashboard(await inventaireApi.dashboard(), "MGA");
    return [lowStock, outOfStock];
  };
  expect(await alerts()).toEqual([7, 2]);
  await receive(5);
  expect(await alerts()).toEqual([7, 1]);
  await receive(1);
  expect(await alerts()).toEqual([6, 1]);
});
