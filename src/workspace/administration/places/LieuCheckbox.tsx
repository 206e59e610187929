/*
 * Renders a checkbox whose state belongs to the parent. The hint is tied to it by
 * aria-describedby, so that screen readers can announce it, and useId keeps those ids distinct
 * when several stand on one page.
 */
import { useId } from "react";

type LieuCheckboxProps = { label: string; hint: string; checked: boolean; onChange: (isChecked: boolean) => void };

/** A choice with what follows from it. */
export const LieuCheckbox = ({ label, hint, checked, onChange }: LieuCheckboxProps) => {
  const hintId = useId();
  return (
    <div>
      <label className="flex min-h-10 cursor-pointer items-center gap-3">
        <input
          type="checkbox"
          checked={checked}
          aria-describedby={hintId}
          onChange={({ target }) => onChange(target.checked)}
          className="size-5 shrink-0 accent-accent"
        />
        {label}
      </label>
      <p id={hintId} className="pl-8 text-muted text-sm">
        {hint}
      </p>
    </div>
  );
};
