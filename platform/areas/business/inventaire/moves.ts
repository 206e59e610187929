/*
 * Serves the stock moves of the inventory: lists them, records new ones and cancels old ones.
 * addMove and cancelMove run their checks first and write to the store last, so a refused request
 * changes nothing. Both read stock through quantityInWarehouse, which adds up the moves that
 * aren't cancelled, so adding or cancelling a move changes the stock by itself and there is no
 * total to keep in step. The routes pass each stored row through toMove, which swaps ids for names
 * before it reaches a page.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { now } from "@platform/core/time";
import Big from "big.js";
import { isCancellableMove, type StockMove, stockMoveRequestSchema } from "@/business/inventaire/records/stock";
import { parseInput } from "@/core/records/inputs";
import { sumAmounts } from "@/core/values/amounts";
import { articles, requireArticle } from "../articles/articleRecords";
import { warehouses } from "./depots";
import { mayChange, mayCreate, mayRead } from "./scopes";
import { type MoveEvent, quantityInWarehouse, roundQuantity, type StoredMove, stockMoves } from "./stock";

/**
 * The `never` fields tie each type to its ends, so a reception with a source warehouse doesn't
 * compile. An adjustment names its warehouse as the destination even when its quantity is
 * negative.
 */
export type MoveInput = { produitId: number; quantity: number; note?: string | null } & (
  | { moveType: "in" | "adjustment"; fromWarehouseId?: never; toWarehouseId: number }
  | { moveType: "out"; fromWarehouseId: number; toWarehouseId?: never }
  | { moveType: "transfer"; fromWarehouseId: number; toWarehouseId: number }
);

const notFound = "Ce mouvement n’existe pas.";

export const moves: Area = ({ get, post }) => {
  get("/api/inventaire/moves", mayRead, ({ own }) => listMoves(own, own(stockMoves).all()));

  get("/api/inventaire/adjustments", mayRead, ({ own }) =>
    listMoves(own, own(stockMoves).where({ moveType: "adjustment" })),
  );

  get("/api/inventaire/moves/:id", mayRead, ({ own, params }) =>
    toMove(own, own(stockMoves).require(params.id, notFound)),
  );

  post("/api/inventaire/produits/:id/stock-moves", mayCreate, ({ own, params, body, utilisateur }) => {
    const { id: produitId } = requireArticle(own, params.id);
    const input = parseInput(stockMoveRequestSchema, body);
    // `produitId` comes after the spread, so the product in the path wins over anything in the
    // body.
    return toMove(own, addMove(own, { ...input, produitId }, utilisateur.utilisateurId));
  });

  post("/api/inventaire/moves/:id/cancel", mayChange, ({ own, params, utilisateur }) =>
    toMove(own, cancelMove(own, own(stockMoves).require(params.id, notFound), utilisateur.utilisateurId)),
  );
};

/** Records a move of an active product between active warehouses. No stock ever falls below zero. */
export const addMove = (own: Own, input: MoveInput, utilisateurId: MoveEvent["utilisateurId"], date = now()) => {
  const { produitId, moveType, fromWarehouseId = null, toWarehouseId = null, note } = input;
  // Rounding comes before the check for zero below: 0.0004 becomes 0 and is refused instead of
  // being stored as an empty move.
  const quantity = input.moveType === "transfer" ? transferredQuantity(own, input) : roundQuantity(input.quantity);
  const { name, active, articleType } = requireArticle(own, produitId);
  // Named for whoever confirms an order of many lines.
  if (!active) throw refused(`Le produit « ${name} » est archivé : son stock ne peut pas changer.`);
  if (articleType === "service") throw refused("Un service n’a pas de stock.");
  // Only an adjustment may be negative, hence the absolute value. The negated comparison also
  // refuses NaN, which `<= 0` would let through.
  if (!((moveType === "adjustment" ? Math.abs(quantity) : quantity) > 0))
    throw invalidField("quantity", "La quantité doit être supérieure à zéro.");
  for (const [field, depotId] of Object.entries({ fromWarehouseId, toWarehouseId })) {
    if (depotId !== null && !own(warehouses).get(depotId)?.active)
      throw invalidField(field, "Choisissez un dépôt actif de votre espace.");
  }
  if (fromWarehouseId === toWarehouseId)
    throw invalidField("toWarehouseId", "Le dépôt source et le dépôt destination doivent être différents.");
  checkWithdrawal(own, produitId, fromWarehouseId, quantity, "Stock insuffisant");
  // This one matters only for an adjustment that lowers stock: -3 asks to withdraw 3 and is
  // refused if 2 are held. For other moves the value passed is negative, and checkWithdrawal
  // returns at once.
  checkWithdrawal(own, produitId, toWarehouseId, -quantity, "Stock insuffisant");

  const move = { produitId, moveType, quantity, fromWarehouseId, toWarehouseId, note: note || null };
  return own(stockMoves).add({ ...move, recorded: { date, utilisateurId }, cancelled: null });
};

/** Sales may leave 0.875, which pages show as 0.88: who transfers that transfers it all. */
const transferredQuantity = (
  own: Own,
  { produitId, fromWarehouseId, quantity }: Extract<MoveInput, { moveType: "transfer" }>,
) => {
  const held = quantityInWarehouse(own, produitId, fromWarehouseId);
  // With 0.875 held and 0.88 asked for, the whole 0.875 moves; taking 0.88 literally would be
  // refused as more than the stock. Big rounds the decimal digits, where binary arithmetic can
  // miss a half.
  return new Big(held).round(2).eq(quantity) ? held : roundQuantity(quantity);
};

/**
 * Cancelling takes back what the move brought in, so the destination must still hold that much. A
 * negative adjustment passes this check freely, because undoing it gives goods back.
 */
export const cancelMove = (own: Own, move: StoredMove, utilisateurId: MoveEvent["utilisateurId"], date = now()) => {
  if (move.cancelled) throw refused("Ce mouvement est déjà annulé.");
  if (!isCancellableMove(toMove(own, move))) throw refused("Seuls les réceptions et les ajustements s’annulent.");
  // Worked out before the stock is checked, but it shows only in a refusal; when the cancellation
  // goes through, the text is dropped.
  const advice = move.moveType === "in" ? ` ${adviseCorrection(own, move)}` : "";
  checkWithdrawal(own, move.produitId, move.toWarehouseId, move.quantity, "Annulation impossible", advice);
  return undoMove(own, move, { date, utilisateurId });
};

/**
 * The next step for a reception whose goods are no longer all there, whether it was wrong or a count has found less: the
 * right quantity comes in first. As a rule that is enough, and each warehouse keeps what it holds.
 */
const adviseCorrection = (own: Own, move: StoredMove) => {
  // For a reception of 10 with 4 left, 6 are missing. If the shop can return 5, 1 is still
  // missing, and the advice is to record the right reception first.
  let missing = roundQuantity(move.quantity - quantityInWarehouse(own, move.produitId, move.toWarehouseId ?? 0));
  const returns: string[] = [];
  for (const { name, depotId } of own(warehouses).where({ active: true })) {
    // `missing` shrinks at each turn, so the warehouses together are never asked for more than the
    // gap. The reception's own warehouse is skipped, since its net transfer with itself is 0.
    const returned = Math.min(missing, transferredSince(own, move, depotId));
    if (returned <= 0) continue;
    returns.push(`${format(returned)} depuis « ${name} »`);
    missing = roundQuantity(missing - returned);
  }
  const rightOne = `une nouvelle réception dans ce dépôt, avec la bonne quantité, puis annulez celle-ci. La bonne quantité est ce qui est vraiment arrivé ou, après un comptage, ${format(move.quantity)} moins ce qui manque. Si rien n’est arrivé, la page « Ajustements » dit quoi faire.`;
  // A later reception of the same product in the same warehouse may be the right one, entered
  // already. Ids give the order, as in transferredSince.
  const mayBeReceived = own(stockMoves)
    .where({ produitId: move.produitId, moveType: "in", toWarehouseId: move.toWarehouseId, cancelled: null })
    .some(({ inventoryMoveId }) => inventoryMoveId > move.inventoryMoveId);
  return missing > 0 || !mayBeReceived
    ? `Enregistrez d’abord ${rightOne}`
    : `La bonne réception est déjà enregistrée ? Transférez alors dans ce dépôt ${returns.join(" et ")}, puis annulez celle-ci. Sinon, enregistrez d’abord ${rightOne}`;
};

/** What another warehouse has got from that of a reception since, and still holds. */
const transferredSince = (own: Own, { inventoryMoveId, produitId, toWarehouseId }: StoredMove, depotId: number) => {
  const transfers = own(stockMoves)
    .where({ produitId, moveType: "transfer", cancelled: null })
    .filter((transfer) => transfer.inventoryMoveId > inventoryMoveId);
  const sumOf = (from: number | null, to: number | null) =>
    sumAmounts(
      transfers.filter((one) => one.fromWarehouseId === from && one.toWarehouseId === to).map((one) => one.quantity),
    );
  // Net of what was sent back: 5 received and 2 returned make 3. The cap below lowers that to 1 if
  // only 1 is left there. A negative result is passed over by adviseCorrection.
  const received = sumOf(toWarehouseId, depotId) - sumOf(depotId, toWarehouseId);
  return Math.min(roundQuantity(received), quantityInWarehouse(own, produitId, depotId));
};

/** Nothing leaves an archived warehouse: one that gets goods back is active again. */
export const undoMove = (own: Own, move: StoredMove, cancelled: MoveEvent) => {
  // The row stays, marked as cancelled. This must come before the loop, whose quantities leave out
  // cancelled moves and so already include the goods given back.
  const undone = own(stockMoves).change(move.inventoryMoveId, { cancelled });
  for (const id of [move.fromWarehouseId, move.toWarehouseId]) {
    const warehouse = own(warehouses).get(id);
    if (warehouse?.active === false && quantityInWarehouse(own, move.produitId, warehouse.depotId) > 0)
      own(warehouses).change(warehouse.depotId, { active: true });
  }
  return undone;
};

/**
 * French style, so 1.25 reads 1,25. The default of three decimals at most fits quantities kept to
 * the thousandth.
 */
const format = (quantity: number) => quantity.toLocaleString("fr-FR");

const refused = (message: string) => new Refusal(409, "invalidState", message);

/**
 * Callers may pass any sign and an absent warehouse, as only a positive withdrawal from a real one
 * is checked. Taking exactly what is held is allowed. `advice` has to bring its own leading space.
 */
const checkWithdrawal = (
  own: Own,
  produitId: number,
  depotId: number | null,
  quantity: number,
  problem: string,
  advice = "",
) => {
  if (depotId === null || quantity <= 0) return;
  const held = quantityInWarehouse(own, produitId, depotId);
  if (held >= quantity) return;
  const { name } = own(warehouses).require(depotId);
  throw refused(`${problem} : il reste ${format(held)} dans « ${name} », pour ${format(quantity)} à retirer.${advice}`);
};

/** The latest first. */
const listMoves = (own: Own, rows: StoredMove[]) => rows.toReversed().map((move) => toMove(own, move));

/**
 * Names are looked up at each reading, so old moves show the present name of a renamed product or
 * warehouse. The date is that of the recording, even once the move is cancelled.
 */
const toMove = (own: Own, move: StoredMove): StockMove => ({
  inventoryMoveId: move.inventoryMoveId,
  moveType: move.moveType,
  quantity: move.quantity,
  fromWarehouseName: own(warehouses).get(move.fromWarehouseId)?.name ?? null,
  toWarehouseName: own(warehouses).get(move.toWarehouseId)?.name ?? null,
  productName: own(articles).require(move.produitId).name,
  status: move.cancelled ? "cancelled" : "done",
  moveDate: move.recorded.date,
  note: move.note,
});
