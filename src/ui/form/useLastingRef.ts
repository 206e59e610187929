import { type RefObject, useState } from "react";

const createLastingRef = <Kind extends Element>(): RefObject<Kind | null> => {
  let last: Kind | null = null;
  return {
    get current() {
      return last?.isConnected ? last : null;
    },
    set current(element) {
      last = element ?? last;
    },
  };
};

/** A ref that holds its element while `Activity` hides the page, when React takes it from others: the texts in it remain. */
export const useLastingRef = <Kind extends Element>() => useState(createLastingRef<Kind>)[0];
