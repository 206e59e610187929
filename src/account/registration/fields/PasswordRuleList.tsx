/*
 * Lists the password rules with a mark for each, and sums them up in the heading.
 */
import { passwordRules } from "./passwordRules";

/** The rules of a new password, ticked off while it is typed. */
export const PasswordRuleList = ({ password }: { password: string }) => {
  // Worked out afresh on each render. "Abcdefg1" meets four of the five and lacks only a symbol,
  // so the heading still reads "À compléter".
  const rules = passwordRules(password);
  return (
    <section className="rounded-control bg-canvas p-3 text-sm">
      <h3 className="flex justify-between gap-2 font-semibold">
        Règles de sécurité
        <span className="font-normal text-muted">
          {rules.every(({ isMet }) => isMet) ? "Respectées" : "À compléter"}
        </span>
      </h3>
      <ul className="mt-1">
        {rules.map(({ key, label, isMet }) => (
          <li key={key} className={`flex gap-2 ${isMet ? "text-success" : "text-muted"}`}>
            <span aria-hidden className="w-3 text-center">
              {isMet ? "✓" : "•"}
            </span>
            {label}
          </li>
        ))}
      </ul>
    </section>
  );
};
