/*
 * Lays out a question's label with the mark “Facultatif”; the child function receives the
 * generated id and must put it on its control, or the label points at nothing.
 */
import { type ReactNode, useId } from "react";

type OptionalFieldProps = { label: string; children: (controlId: string) => ReactNode };

/** A question that may stay without an answer. */
export const OptionalField = ({ label, children }: OptionalFieldProps) => {
  const id = useId();
  return (
    <div className="flex flex-col gap-2">
      <label htmlFor={id} className="font-semibold">
        {label} <span className="font-normal text-muted">Facultatif</span>
      </label>
      {children(id)}
    </div>
  );
};
