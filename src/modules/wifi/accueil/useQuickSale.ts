import { useRef, useState } from "react";
import { ApiHttpError } from "@/core/records/apiErrors";
import { useAction } from "@/ui/data/useAction";
import type { WifiPlan } from "../records/plan";
import { counterSaleOf, counterSource } from "../records/sale";
import type { WifiPrintCard } from "../records/voucher";
import { wifiApi } from "../wifiApi";
import { wifiWriteFailure } from "../wifiQueries";

/** The ticket in the cashier’s hand. `isSold` says that it was sold here, not at another counter. */
export type CounterTicket = { voucherId: number; card?: WifiPrintCard; isSold?: boolean };

const singleVoucher = { name: "Ticket unitaire", prefix: "UNIT-", metadata: { source: counterSource } };

/** Creates or sells one ticket at a time, and fetches its card. */
export const useQuickSale = (siteId: number) => {
  const [ticket, setTicket] = useState<CounterTicket | null>(null);
  const { run, isPending, error, clearError } = useAction((steps: () => Promise<void>) => steps(), {
    failure: wifiWriteFailure(),
    inlineError: true,
    invalidates: [
      ["wifi", "vouchers"],
      ["wifi", "sales"],
      ["wifi", "dashboard"],
    ],
  });

  const showCard = async (held: CounterTicket) => {
    setTicket(held);
    setTicket({ ...held, card: await wifiApi.voucherPrintCard(siteId, held.voucherId) });
  };

  // Pressed again after a lost answer, the same choice gives the same ticket.
  const creation = useRef({ choice: "", id: "" });
  const create = async (planId: number, deviceId: number) => {
    const choice = `${planId} ${deviceId}`;
    if (creation.current.choice !== choice) creation.current = { choice, id: crypto.randomUUID() };
    const input = { planId, deviceId, ...singleVoucher };
    const { voucher } = await wifiApi.createSingleVoucher(siteId, input, creation.current.id);
    creation.current.choice = "";
    await showCard({ voucherId: voucher.voucherId });
  };

  const sell = async (voucherId: number, plan: WifiPlan) => {
    const held = ticket?.voucherId === voucherId ? ticket : { voucherId };
    try {
      await wifiApi.createSale(siteId, counterSaleOf(voucherId, plan));
    } catch (failure) {
      // Any other failure may have left the sale recorded. A refused ticket may be another customer’s: no card for it.
      if (!(failure instanceof ApiHttpError && failure.status === 409)) setTicket(held);
      throw failure;
    }
    await showCard({ ...held, isSold: true });
  };

  return {
    ticket,
    isPending,
    error,
    clearError,
    create: (planId: number, deviceId: number) => run(() => create(planId, deviceId)),
    sell: (voucherId: number, plan: WifiPlan) => run(() => sell(voucherId, plan)),
    retryCard: () => ticket && run(() => showCard(ticket)),
    reset: () => {
      setTicket(null);
      clearError();
    },
  };
};
