/**
 * Browsers validate native fields only. This hidden one, behind a custom control, blocks the form's submission
 * while nothing is chosen, and forwards the focus.
 */
export const RequiredValue = ({ controlId, text }: { controlId: string; text: string }) => (
  <input
    required
    value={text}
    onChange={() => {}}
    onFocus={() => document.getElementById(controlId)?.focus()}
    tabIndex={-1}
    aria-hidden
    className="pointer-events-none absolute bottom-0 left-3 size-px opacity-0"
  />
);
