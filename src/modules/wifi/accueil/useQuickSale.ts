import { useRef, useState } from "react";
import { isLostAnswer, isRefusal } from "@/core/records/apiErrors";
import { useAction } from "@/ui/data/useAction";
import type { WifiPlan } from "../records/plan";
import { counterSaleOf, counterSource } from "../records/sale";
import type { WifiPrintCard } from "../records/voucher";
import { wifiApi } from "../wifiApi";
import { wifiWriteFailure } from "../wifiQueries";

/** The ticket in the cashier’s hand. */
export type CounterTicket = {
  voucherId: number;
  card?: WifiPrintCard;
  /** Sold here, not at another counter, at this plan’s price. */
  soldAs?: WifiPlan;
  /** After a sale whose answer was lost: sends it again, and it counts once. */
  sellAgain?: () => Promise<void>;
};

const singleVoucher = { name: "Ticket unitaire", prefix: "UNIT-", metadata: { source: counterSource } };

const describeFailure = (error: unknown) =>
  isLostAnswer(error)
    ? "Le serveur n’a pas répondu. Recommencez : rien ne sera compté deux fois."
    : wifiWriteFailure()(error);

/** Creates or sells one ticket at a time, and fetches its card. */
export const useQuickSale = (siteId: number) => {
  const [ticket, setTicket] = useState<CounterTicket | null>(null);
  const { run, isPending, error, clearError } = useAction((steps: () => Promise<void>) => steps(), {
    failure: describeFailure,
    inlineError: true,
    invalidates: [
      ["wifi", "vouchers"],
      ["wifi", "sales"],
      ["wifi", "dashboard"],
    ],
  });

  const showCard = async (held: CounterTicket) => {
    setTicket(held);
    const card = await wifiApi.voucherPrintCard(siteId, held.voucherId).catch((cause: unknown) => {
      if (held.card) return held.card;
      throw new Error(
        `${held.soldAs ? "La vente est enregistrée" : "Le ticket est créé"}, mais son QR code n’est pas arrivé.`,
        { cause },
      );
    });
    setTicket({ ...held, card });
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

  const sell = async (held: CounterTicket, plan: WifiPlan, saleId: string = crypto.randomUUID()) => {
    try {
      await wifiApi.createSale(siteId, counterSaleOf(held.voucherId, plan), saleId);
    } catch (failure) {
      // A refused ticket may be another customer’s: no card is fetched for it.
      if (isRefusal(failure)) setTicket(held.card ? held : null);
      else if (isLostAnswer(failure)) setTicket({ ...held, sellAgain: () => sell(held, plan, saleId) });
      throw failure;
    }
    await showCard({ ...held, soldAs: plan });
  };

  return {
    ticket,
    isPending,
    error,
    clearError,
    create: (planId: number, deviceId: number) => run(() => create(planId, deviceId)),
    sell: (voucherId: number, plan: WifiPlan) =>
      run(() => sell(ticket?.voucherId === voucherId ? ticket : { voucherId }, plan)),
    retry: () => ticket && run(ticket.sellAgain ?? (() => showCard(ticket))),
    reset: () => {
      // The next customer’s ticket is another one.
      creation.current.choice = "";
      setTicket(null);
      clearError();
    },
  };
};
