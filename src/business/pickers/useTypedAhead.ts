import { useRef } from "react";

/**
 * What is typed beside a picker once somebody has left it: its record may come seconds later, with values of its own, and
 * mustn't replace that.
 */
export const useTypedAhead = <Fields extends object>() => {
  const typed = useRef<Partial<Fields>>({});
  const take = () => {
    const fields = typed.current;
    typed.current = {};
    return fields;
  };
  return {
    /** For the element around the picker. What was typed for one name says nothing of the next. */
    around: { onFocus: () => void take() },
    note: (fields: Partial<Fields>) => void Object.assign(typed.current, fields),
    take,
  };
};
