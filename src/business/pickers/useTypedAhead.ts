import { useRef } from "react";
import { isLookingUp } from "@/ui/form/refuseUnclearFields";

/**
 * What is typed beside a picker while it still looks a name up, which may take seconds: it stays when the record comes
 * with values of its own.
 */
export const useTypedAhead = <Fields extends object>() => {
  const picker = useRef<HTMLDivElement>(null);
  const typed = useRef<Partial<Fields>>({});
  const take = () => {
    const fields = typed.current;
    typed.current = {};
    return fields;
  };
  return {
    /** For the element around the picker. What was typed for one name says nothing of the next. */
    around: { ref: picker, onInput: () => void take() },
    note: (fields: Partial<Fields>) => {
      if (isLookingUp(picker.current)) Object.assign(typed.current, fields);
    },
    take,
  };
};
