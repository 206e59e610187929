/*
 * Lets the cashier either create a ticket from a plan and an online router, or sell one that is
 * ready. The form holds no state: the parent passes the lists and the choice, gets a new choice
 * through onChoose, and does the work in onCreate or onSell. At each render the choice is matched
 * again with the lists, so a plan made inactive or a router gone offline drops out by itself.
 * Empty results are explained in place.
 */
import { QrCode, Router, Tag } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { Select } from "@/ui/inputs/Select";
import { MissingLimits } from "../forfaits/MissingLimits";
import { isDeviceOnline, type WifiDevice } from "../records/device";
import type { WifiPlan } from "../records/plan";
import { isReadyForSale, type WifiVoucher } from "../records/voucher";

/**
 * An absent id means that nothing is chosen yet. Ids are kept, not records, so that refreshed
 * lists are used at once.
 */
export type TicketChoice = { planId?: number; deviceId?: number; voucherId?: number };

/**
 * A list is undefined while it isn't loaded, which differs from empty: the notices about missing
 * plans, routers or tickets wait for a real list.
 */
type TicketFormProps = {
  siteId: number;
  plans: WifiPlan[] | undefined;
  devices: WifiDevice[] | undefined;
  vouchers: WifiVoucher[] | undefined;
  choice: TicketChoice;
  isBusy: boolean;
  error: string | null;
  onClearError: () => void;
  onChoose: (choice: TicketChoice) => void;
  onCreate: (planId: number, deviceId: number) => void;
  /**
   * Takes the whole plan, not its id: the form has already matched it with the ticket.
   */
  onSell: (voucherId: number, plan: WifiPlan) => void;
};

/** Until the cashier chooses, the only option counts as chosen. */
const chosenOf = <Option,>(options: Option[], id: number | undefined, idOf: (option: Option) => number) =>
  id === undefined && options.length === 1 ? options[0] : options.find((option) => idOf(option) === id);

/**
 * Called when no ready ticket matches; the order of the tests picks the message.
 */
const whyNoneIsReady = (plan: WifiPlan | undefined, { voucherId }: TicketChoice) => {
  // With a plan in hand, the gap is in the stock or the routers, whatever ticket was asked for.
  if (plan) return "Aucun ticket prêt pour ce tarif sur un routeur en ligne.";
  // A voucherId without a usable plan points to a ticket whose plan isn't among the active ones;
  // with neither, the cashier just has to choose a plan.
  return voucherId
    ? "Le tarif de ce ticket n’est plus actif. Activez-le dans Mes tarifs pour le vendre."
    : "Pour vendre un ticket déjà imprimé, choisissez son tarif.";
};

export const TicketForm = ({
  siteId,
  plans,
  devices,
  vouchers,
  choice,
  isBusy,
  error,
  onClearError,
  onChoose,
  onCreate,
  onSell,
}: TicketFormProps) => {
  // Decides whether the notice offers the link to the plans; creating and selling don't depend on
  // it here.
  const mayManage = useMay()("wifi.settings.manage");
  // An unloaded list becomes empty here so that the lookups work; the notice below tests plans
  // itself to tell the two apart.
  const usablePlans = plans?.filter(({ active }) => active) ?? [];
  const routers = devices?.filter(isDeviceOnline) ?? [];
  // With plan 4 alone active and no choice, plan 4 is taken. If the choice says 9, the result is
  // undefined: an explicit choice is never swapped for another plan.
  const plan = chosenOf(usablePlans, choice.planId, ({ planId }) => planId);
  // Same rule for routers, counted among those online: of two routers with one offline, the other
  // is taken without a click.
  const router = chosenOf(routers, choice.deviceId, ({ deviceId }) => deviceId);
  // Searches the online routers, so undefined also covers a ticket whose router is offline, and
  // such a ticket can't be offered.
  const routerOf = (voucher: WifiVoucher) => routers.find(({ deviceId }) => deviceId === voucher.deviceId);
  // Of all routers: a printed card doesn’t name its own.
  const readyOnes =
    vouchers?.filter(
      (voucher) => voucher.planId === plan?.planId && routerOf(voucher) !== undefined && isReadyForSale(voucher),
    ) ?? [];
  // Nobody but the cashier knows which card is in the customer’s hand, and a sale can’t be taken back.
  const ready = readyOnes.find(({ voucherId }) => voucherId === choice.voucherId);

  // Changing the plan or the router passes on no voucherId, so a ticket picked earlier is
  // forgotten, whereas picking a ticket keeps the other two. Number(id) || undefined turns an
  // empty value into "not chosen" instead of id 0. A ticket's label names its router only when
  // several are online. The main look moves from creating to selling once a ready ticket is
  // chosen, and the checks inside onClick repeat the disabled conditions so that the ids are
  // surely defined.
  return (
    <div className="flex flex-col gap-3">
      <MissingLimits error={error} siteId={siteId} planId={plan?.planId} device={router} onClose={onClearError} />
      <div className="grid gap-3 sm:grid-cols-2">
        <Select
          mode="label"
          label="Tarif"
          placeholder="Choisir un tarif"
          value={plan?.planId}
          disabled={isBusy}
          options={usablePlans.map(({ planId, name, price, currency }) => ({
            value: planId,
            label: `${name} · ${formatAccountingAmount(price, currency)}`,
          }))}
          onChange={(id) => onChoose({ deviceId: choice.deviceId, planId: Number(id) || undefined })}
        />
        <Select
          mode="label"
          label="Routeur en ligne"
          placeholder="Choisir un routeur"
          value={router?.deviceId}
          disabled={isBusy}
          options={routers.map(({ deviceId, name }) => ({ value: deviceId, label: name }))}
          onChange={(id) => onChoose({ planId: choice.planId, deviceId: Number(id) || undefined })}
        />
      </div>
      {plans && usablePlans.length === 0 && (
        <EmptyState
          icon={Tag}
          titre="Aucun tarif actif"
          text="Activez un tarif dans Mes tarifs pour créer un ticket."
          isAllowed={mayManage}
          action={
            mayManage && (
              <WorkspaceLink href="/espace/wifi/plans" className="btn-blanc">
                Mes tarifs
              </WorkspaceLink>
            )
          }
        />
      )}
      {devices && routers.length === 0 && (
        <EmptyState
          icon={Router}
          titre="Aucun routeur en ligne"
          text="Vérifiez le routeur du site avant de créer un ticket."
          action={
            <WorkspaceLink href={`/espace/wifi/sites/${siteId}/devices`} className="btn-blanc">
              Routeurs du site
            </WorkspaceLink>
          }
        />
      )}
      {readyOnes.length > 0 && (
        <div className="grid gap-1">
          <Select
            mode="label"
            label="Ticket prêt"
            value={ready?.voucherId}
            placeholder="Choisir un code"
            error={
              choice.voucherId && !ready
                ? "Ce ticket n’est plus à vendre, ou son routeur est hors ligne. Choisissez-en un autre."
                : undefined
            }
            disabled={isBusy}
            options={readyOnes.map((voucher) => ({
              value: voucher.voucherId,
              label: [voucher.publicCode, routers.length > 1 && routerOf(voucher)?.name].filter(Boolean).join(" · "),
            }))}
            onChange={(id) => onChoose({ ...choice, voucherId: Number(id) || undefined })}
          />
          <p className="text-muted text-sm">
            S’il est imprimé, choisissez le code de la carte que vous remettez au client.
          </p>
        </div>
      )}
      {vouchers && readyOnes.length === 0 && (
        <p role="status" className="text-muted">
          {whyNoneIsReady(plan, choice)}
        </p>
      )}
      <div className="flex flex-wrap justify-end gap-2 max-sm:*:grow">
        <Button
          look={ready ? "plain" : "main"}
          icon={QrCode}
          disabled={isBusy || !plan || !router}
          onClick={() => plan && router && onCreate(plan.planId, router.deviceId)}
        >
          Créer et afficher le QR code
        </Button>
        {plan && readyOnes.length > 0 && (
          <Button
            look={ready ? "main" : "plain"}
            disabled={isBusy || !ready}
            onClick={() => ready && onSell(ready.voucherId, plan)}
          >
            Vendre un ticket prêt
          </Button>
        )}
      </div>
    </div>
  );
};
