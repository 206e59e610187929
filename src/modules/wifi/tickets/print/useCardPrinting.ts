import { useEffect, useRef, useState } from "react";
import { useAction } from "@/ui/data/useAction";
import type { WifiPrintCard } from "../../records/voucher";
import { printSheet } from "./printSheet";

/** Fetches the cards of a ticket or a batch, and prints each answer. The page gives `sheet` to `WifiVoucherPrintCards`. */
export const useCardPrinting = (fetchCards: (id: number) => Promise<WifiPrintCard[]>) => {
  const [cards, setCards] = useState<WifiPrintCard[]>([]);
  const ref = useRef<HTMLElement>(null);
  const action = useAction(fetchCards, {
    keyOf: (id) => id,
    inlineError: true,
    onSuccess: (fetched) => setCards(fetched),
  });

  useEffect(() => {
    if (cards.length === 0) return;
    const printing = new AbortController();
    void printSheet(ref.current, printing.signal);
    return () => printing.abort();
  }, [cards]);

  return { ...action, sheet: { cards, ref } };
};
