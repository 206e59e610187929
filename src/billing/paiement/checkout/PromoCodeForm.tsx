/*
 * Edits a promotion code and asks the parent's action to apply or remove it. The typed code and
 * the action belong to the checkout form, whose pay button also runs them, so this form keeps no
 * state; what is applied is read from the breakdown.
 */
import type { SubmitEvent } from "react";
import { bringIntoView } from "@/ui/bringIntoView";
import { Button } from "@/ui/buttons/Button";
import type { useAction } from "@/ui/data/useAction";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { Input } from "@/ui/inputs/Input";
import type { PaymentBreakdown } from "../../records/checkout";

type PromoCodeFormProps = {
  code: string;
  onChange: (code: string) => void;
  breakdown: PaymentBreakdown;
  /** Loads the checkout with a code; with the empty code, without promotion. */
  action: ReturnType<typeof useAction<[code: string], void>>;
};

/**
 * Accented letters and spaces are dropped, not converted: " noël 25" becomes "NOL25". The cut to
 * 64 comes last, so removed characters don't count.
 */
const toPromoCode = (typed: string) =>
  typed
    .toUpperCase()
    .replace(/[^A-Z0-9_-]/g, "")
    .slice(0, 64);

export const PromoCodeForm = ({ code, onChange, breakdown, action }: PromoCodeFormProps) => {
  const { promoCode, promoDiscount } = breakdown;
  // A discount counts as applied even without a code; removal is then offered with no code shown.
  const isApplied = promoCode !== null || promoDiscount > 0;

  const apply = (event: SubmitEvent) => {
    event.preventDefault();
    if (code) void action.run(code);
  };
  // Empties the field first, then reloads the checkout without promotion. If that fails, the field
  // stays empty while the promotion remains in place.
  const remove = () => {
    onChange("");
    void action.run("");
  };

  return (
    <form className="card flex flex-col gap-3" onSubmit={apply}>
      <div className="grid grid-cols-[minmax(0,1fr)_auto] items-end gap-2">
        <Input
          mode="label"
          label="Code promo"
          labelAction={
            isApplied && <span className="wrap-anywhere font-semibold text-sm text-success">{promoCode}</span>
          }
          placeholder="Votre code"
          autoComplete="off"
          autoCapitalize="characters"
          spellCheck={false}
          value={code}
          disabled={action.isPending}
          onChange={({ target }) => {
            onChange(toPromoCode(target.value));
            action.clearError();
          }}
        />
        <Button type="submit" busy={action.isPending}>
          {action.isPending ? "Vérification…" : "Appliquer"}
        </Button>
      </div>
      {isApplied && (
        <Button look="quiet" className="self-start" disabled={action.isPending} onClick={remove}>
          Retirer
        </Button>
      )}
      {action.error && (
        <div ref={bringIntoView}>
          <InlineAlert error={action.error} />
        </div>
      )}
    </form>
  );
};
