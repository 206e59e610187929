/**
 * Browsers check native fields only. This one, behind a control made of a button, makes the form refuse to be sent
 * while nothing is chosen, and hands the focus on.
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
