import { useQueryClient } from "@tanstack/react-query";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useAction } from "@/ui/data/useAction";
import { espaceQueryKey } from "@/ui/data/useEspaceQuery";
import { formatStockQuantity } from "../formatQuantity";
import { inventaireApi } from "../inventaireApi";
import type { StockMove } from "../records/stock";
import { formatInventoryText, moveTypeLabel, moveWarehouseText } from "./moveTexts";

/** The answer replaces the move in the list and on its page, so the whole history isn't loaded again. */
export const useCancelMove = () => {
  const queryClient = useQueryClient();
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const movesKey = (...rest: number[]) => espaceQueryKey(["inventaire", "mouvements", ...rest], espaceId);

  return useAction(({ inventoryMoveId }: StockMove) => inventaireApi.cancelMove(inventoryMoveId), {
    confirm: (move) => ({
      title: "Annuler ce mouvement de stock ?",
      text: `${formatInventoryText(move.productName)} (${moveTypeLabel(move).toLowerCase()} : ${formatStockQuantity(move.quantity)}, ${moveWarehouseText(move)})`,
      confirmButtonText: "Annuler le mouvement",
      cancelButtonText: "Le garder",
      danger: true,
    }),
    success: "Mouvement annulé.",
    failure: "Annulation impossible.",
    // Its advice is followed on other pages, and outlasts a toast.
    inlineError: true,
    keyOf: ({ inventoryMoveId }) => inventoryMoveId,
    onSuccess: (cancelled) => {
      queryClient.setQueryData(movesKey(cancelled.inventoryMoveId), cancelled);
      queryClient.setQueryData<StockMove[]>(movesKey(), (moves) =>
        moves?.map((move) => (move.inventoryMoveId === cancelled.inventoryMoveId ? cancelled : move)),
      );
    },
    invalidates: ["ajustements", "produits", "depots", "dashboard"].map((thing) => ["inventaire", thing]),
    reloadsIfLost: [["inventaire", "mouvements"]],
  });
};
