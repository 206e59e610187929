/*
 * Edits one number through a text field combined with a slider or two step buttons. Typed text
 * stays in a local draft until Enter, blur or a step button commits it; the slider commits
 * directly. Accepted values all pass through `commit`, which brings them into range before the
 * parent receives them. Text that cannot be read stays in the field with an error, and the
 * parent's value is unchanged.
 */
import { Minus, Plus } from "lucide-react";
import { type PointerEvent, type ReactNode, useId, useState } from "react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { formatNumber } from "@/ui/format";
import { errorIdOf, fieldBoxLook, fieldControlProps } from "@/ui/inputs/frame/fieldControl";
import { bringIntoRange, type NumericRange, readTypedNumber, roundTo } from "./numericRange";
import { isSliderDragged, startSliderDrag } from "./sliderDrag";

type CvNumericControlProps = NumericRange & {
  mode: "slider" | "stepper";
  /** Shown above the control. */
  label?: string;
  /** Also starts each error message. */
  ariaLabel: string;
  /**
   * May lie outside the bounds: the slider shows it brought into range, while the field shows it
   * only rounded.
   */
  baseValue: number;
  /** Receives numbers inside the bounds, rounded to `decimals`. */
  setBase: (value: number) => void;
  /**
   * Only displayed beside the field; `setBase` receives a bare number.
   */
  unit?: string;
  extraControls?: ReactNode;
};

/** A number that is typed, and dragged on a slider or stepped with two buttons. */
export const CvNumericControl = ({
  mode,
  label,
  ariaLabel,
  baseValue,
  setBase,
  unit,
  extraControls,
  ...range
}: CvNumericControlProps) => {
  const id = useId();
  // Typed and not committed yet. It is dropped when the value changes in another way, such as a reset.
  const [draft, setDraft] = useState<{ text: string; typedOver: number; error?: string } | null>(null);
  // Resetting during render keeps the outdated text from being painted. `Object.is` treats NaN as
  // equal to itself; with `!==`, a NaN value would discard each typed character.
  if (draft && !Object.is(draft.typedOver, baseValue)) setDraft(null);
  const text = draft?.text ?? formatNumber(roundTo(baseValue, range.decimals));

  // The draft is cleared here because the value may not change: typing 200 over a maximum of 96
  // that is already set yields 96 again, and the check above would leave "200" in the field.
  const commit = (value: number) => {
    setDraft(null);
    setBase(bringIntoRange(value, range));
  };
  // Records the current value, so the error lasts until the user types again or the value changes.
  const refuse = (reason: string) => setDraft({ text, typedOver: baseValue, error: `${ariaLabel}: ${reason}` });
  // Without a draft, `text` is the displayed number, so the buttons step from what the user sees.
  // With "10.5" typed and a step of 1, plus commits 11.5 in one go. Unreadable text is refused
  // before any step is added.
  const commitText = (offset = 0) => {
    const typed = readTypedNumber(text);
    if (typed !== null) commit(roundTo(typed, range.decimals) + offset);
    else refuse(text.trim() ? "la saisie numérique est invalide." : "la valeur est obligatoire.");
  };
  const startDrag = (press: PointerEvent<HTMLInputElement>) => {
    // Only the main button drags.
    if (press.button !== 0) return;
    // Cancelling the press also cancels the browser's focusing, so the next line does it by hand;
    // the arrow keys then work after a drag.
    press.preventDefault();
    press.currentTarget.focus({ preventScroll: true });
    // The track is measured once, at the press. During the drag the slider's own `onChange` is
    // ignored, which leaves that handler to changes such as arrow keys.
    startSliderDrag({ press, track: press.currentTarget.getBoundingClientRect(), range, onValue: commit });
  };

  const field = (
    <div className="w-22 shrink-0">
      <div className={`${fieldBoxLook} ${draft?.error ? "border-danger" : "border-field-line"}`}>
        <input
          {...fieldControlProps({ id, isInvalid: !!draft?.error, error: draft?.error, className: "w-full pr-1" })}
          aria-label={mode === "slider" ? `${ariaLabel} valeur` : ariaLabel}
          inputMode="decimal"
          autoComplete="off"
          value={text}
          onChange={({ target }) => setDraft({ text: target.value, typedOver: baseValue })}
          onBlur={() => draft && commitText()}
          onKeyDown={(event) => {
            if (event.key !== "Enter") return;
            // Keeps Enter from submitting a surrounding form.
            event.preventDefault();
            commitText();
          }}
        />
        {unit && <span className="pr-2 text-muted text-sm">{unit}</span>}
      </div>
    </div>
  );

  return (
    <div>
      {label && <p className="text-muted text-sm">{label}</p>}
      <div className="flex flex-wrap items-center gap-3">
        {mode === "slider" ? (
          <>
            <input
              type="range"
              aria-label={ariaLabel}
              min={range.min}
              max={range.max}
              step={range.step}
              value={bringIntoRange(baseValue, range)}
              onPointerDown={startDrag}
              onChange={({ target }) => !isSliderDragged() && commit(target.valueAsNumber)}
              className="h-10 min-w-0 flex-1 touch-none accent-accent"
            />
            {field}
          </>
        ) : (
          <div className="flex items-center gap-1">
            <BoutonIcon icon={Minus} aria-label={`${ariaLabel} : diminuer`} onClick={() => commitText(-range.step)} />
            {field}
            <BoutonIcon icon={Plus} aria-label={`${ariaLabel} : augmenter`} onClick={() => commitText(range.step)} />
          </div>
        )}
        {extraControls}
      </div>
      {draft?.error && (
        <p id={errorIdOf(id)} role="alert" className="mt-1 text-danger text-sm">
          {draft.error}
        </p>
      )}
    </div>
  );
};
