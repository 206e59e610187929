/*
 * Runs a counter sale in one modal whose view follows the ticket held by useQuickSale. Without a
 * ticket it shows the form; with a ticket and its card, the printable card; with a ticket but no
 * card, a way to try again. The plan and voucher shown beside it are looked up in the loaded
 * lists, so they can be undefined for a while. When a sale may need to be sent again, leaving asks
 * for confirmation first.
 */
import { Printer } from "lucide-react";
import { useRef, useState } from "react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { confirmWithDialog } from "@/ui/modal/confirmWithDialog";
import { Modal } from "@/ui/modal/Modal";
import { wifiErrorMessages } from "../records/errorCodes";
import { isReadyForSale, type WifiPrintCard, type WifiVoucher } from "../records/voucher";
import { printSheet } from "../tickets/print/printSheet";
import { WifiVoucherPrintCards } from "../tickets/print/WifiVoucherPrintCards";
import { useWifiVouchers } from "../tickets/ticketQueries";
import { FailureBanner } from "../widgets/FailureBanner";
import { useWifiDevices, useWifiPlans } from "../wifiQueries";
import { type TicketChoice, TicketForm } from "./TicketForm";
import { type CounterTicket, useQuickSale } from "./useQuickSale";

/**
 * initialChoice seeds the state at mounting; a later change of this prop has no effect.
 */
type TicketModalProps = { siteId: number; initialChoice?: TicketChoice; onClose: () => void };

/** The quick sale: the choice of a ticket, then its card. */
export const TicketModal = ({ siteId, initialChoice = {}, onClose }: TicketModalProps) => {
  const router = useWorkspaceRouter();
  const plans = useWifiPlans();
  const devices = useWifiDevices(siteId);
  const vouchers = useWifiVouchers(siteId);
  // Grouped so that one banner shows the first error found, and its retry reloads all three.
  const resources = [plans, devices, vouchers];

  const [choice, setChoice] = useState(initialChoice);
  const sale = useQuickSale(siteId);
  const { ticket, isPending } = sale;
  const card = ticket?.card;
  // Undefined until the list holds the ticket, so a ticket just created may have its card before
  // its voucher is found.
  const voucher = vouchers.data?.find(({ voucherId }) => voucherId === ticket?.voucherId);
  // Searches all plans, not just the active ones, and goes by the voucher's plan rather than the
  // form's choice.
  const plan = plans.data?.find(({ planId }) => planId === voucher?.planId);
  // A recorded sale rules out another, and both records must be found, as sell needs the voucher's
  // id and its plan.
  const maySell = !ticket?.soldAs && voucher && plan && isReadyForSale(voucher);
  // A sale in doubt goes through retry and never starts a new sell. When neither case applies the
  // value is falsy: the sale button disappears and printing becomes the main action.
  const recordSale = ticket?.sellAgain ? sale.retry : maySell && (() => sale.sell(voucher.voucherId, plan));
  const sheet = useRef<HTMLElement>(null);

  // Gives true at once unless a sale is in doubt; then the cashier's answer decides.
  const mayDropSale = async () => !ticket?.sellAgain || confirmWithDialog(openSale);
  // While an operation runs, closing is ignored, so its result still has a place to appear.
  const close = async () => {
    if (!isPending && (await mayDropSale())) onClose();
  };
  // Calls onClose without the question, which is fine here: its button is hidden while a sale is
  // in doubt and disabled while one is pending. A voucher not found yet opens the list without a
  // search.
  const openVouchers = () => {
    onClose();
    const search = voucher ? `?search=${encodeURIComponent(voucher.publicCode)}` : "";
    router.push(`/espace/wifi/sites/${siteId}/vouchers${search}`);
  };

  const cardActions = (
    <>
      <Button
        disabled={isPending}
        onClick={async () => {
          // Must come before the two resets, or a refusal would come too late to keep the sale.
          if (!(await mayDropSale())) return;
          // Plan and router stay for the next customer: plan 4, router 2, ticket 9 becomes plan 4,
          // router 2 and no ticket.
          setChoice({ ...choice, voucherId: undefined });
          sale.reset();
        }}
      >
        Autre ticket
      </Button>
      <Button look={recordSale ? "plain" : "main"} icon={Printer} onClick={() => printSheet(sheet.current)}>
        Imprimer le ticket
      </Button>
      {recordSale && (
        <Button look="main" disabled={isPending} onClick={recordSale}>
          Enregistrer la vente
        </Button>
      )}
    </>
  );

  // The form is unmounted once there is a ticket, but its choice lives in this component and is
  // there again after a reset.
  return (
    <Modal
      open
      titre={card ? "Ticket et QR code" : "Nouveau ticket Wi‑Fi"}
      onClose={close}
      actions={card && cardActions}
    >
      <FailureBanner
        title="Chargement des accès impossible"
        error={resources.find(({ error }) => error)?.error}
        onRetry={() => Promise.all(resources.map(({ refetch }) => refetch()))}
      />
      <FailureBanner title="Opération sur le ticket impossible" error={sale.error} />
      {resources.some(({ isLoading }) => isLoading) && <LoadingBubble label="Chargement des tickets Wi-Fi" />}
      {isPending && <LoadingBubble label="Préparation de l’accès Wi-Fi" />}

      {card && (
        <div className="mx-auto max-w-sm">
          <p role="status" className="mb-2 text-center text-muted">
            {describeSale(ticket, voucher)}
            {neverEnds(card) && <span className="block text-warning">Sans durée ni quota, il n’expire jamais.</span>}
          </p>
          <WifiVoucherPrintCards cards={[card]} preview ref={sheet} />
        </div>
      )}
      {!card && ticket && (
        <div className="flex flex-wrap items-center justify-end gap-2 max-sm:*:grow">
          {voucher && <p className="mr-auto">Ticket {voucher.publicCode}</p>}
          {/* Until its sale is recorded, the ticket isn’t the customer’s. */}
          {!ticket.sellAgain && (
            <Button disabled={isPending} onClick={openVouchers}>
              Voir le ticket créé
            </Button>
          )}
          <Button look="main" disabled={isPending} onClick={sale.retry}>
            {ticket.sellAgain ? "Enregistrer la vente" : "Réessayer le QR code"}
          </Button>
        </div>
      )}
      {!ticket && (
        <TicketForm
          siteId={siteId}
          plans={plans.data}
          devices={devices.data}
          vouchers={vouchers.data}
          choice={choice}
          isBusy={isPending}
          error={sale.error}
          onClearError={sale.clearError}
          onChoose={(chosen) => {
            setChoice(chosen);
            // The error was about the former choice and would mislead beside the new one.
            sale.clearError();
          }}
          onCreate={sale.create}
          onSell={sale.sell}
        />
      )}
    </Modal>
  );
};

/**
 * The confirm button gives up the sale and the cancel button goes back to it, hence the danger
 * look on the first.
 */
const openSale = {
  title: "La vente est peut-être enregistrée",
  text: "Pour en être sûr, enregistrez-la de nouveau : elle ne comptera qu’une fois.",
  confirmButtonText: "Abandonner quand même",
  danger: true,
  cancelButtonText: "Revenir à la vente",
};

/**
 * All three must be null; a limit of 0 still counts as a limit.
 */
const neverEnds = ({ durationSeconds, validitySeconds, dataLimitBytes }: WifiPrintCard) =>
  durationSeconds === null && validitySeconds === null && dataLimitBytes === null;

/** Whether the card may be handed over. */
const describeSale = ({ soldAs, sellAgain }: CounterTicket, voucher: WifiVoucher | undefined) => {
  // Comes first, since the list may still show the voucher as it was before the sale.
  if (soldAs) return `Vente enregistrée : ${formatAccountingAmount(soldAs.price, soldAs.currency)}.`;
  // The message above says what to do.
  if (sellAgain) return null;
  // A voucher not found is treated like one still being prepared, so the card isn't presented as
  // ready.
  if (!voucher || voucher.status === "generated") return wifiErrorMessages.wifiVoucherProvisioningIncomplete;
  // Reached without soldAs, so the list alone says that it is sold, and no price can be given.
  if (voucher.status === "sold") return "Ce ticket a déjà été vendu.";
  return isReadyForSale(voucher) ? "Ce ticket n’est pas encore vendu." : "Ce ticket n’est plus disponible.";
};
