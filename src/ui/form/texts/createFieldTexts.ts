import { createStore } from "@/core/session/createStore";

/** What stands in a field and isn't its value: it is being typed, or no value could be read from it. */
export type FieldText = {
  text: string;
  /** The field's value meanwhile. */
  value: unknown;
  /** What to do about a text from which no value could be read. */
  problem?: string;
  /** Whether the field says so: it waits until somebody has left it, or the form is sent. */
  isTold?: boolean;
  /** Finds the record that the text names, and replaces the text by it or adds the problem. */
  lookUp?: () => Promise<void>;
  /** While the field is disabled, or once another value has come from elsewhere. */
  isHidden?: boolean;
};

export type FieldTexts = ReturnType<typeof createFieldTexts>;

const longestWaitMs = 10_000;
const stillLookingUp = "La recherche n’a pas encore répondu. Réessayez dans un instant.";

/** The name under which a form counts itself among what is shown. */
const wholeForm = "";

/**
 * What isn't settled yet in the fields of a form, or of a document that saves itself. It stands outside React, so that a
 * form that was closed or left shows it again.
 */
export const createFieldTexts = () => {
  /** By the names of the fields; null where a field shows its value again. */
  const { get, set, subscribe } = createStore<ReadonlyMap<string, FieldText | null>>(new Map());

  const write = (name: string, text: FieldText | null) => set(new Map(get()).set(name, text));

  const unsettled = () => [...get()].filter(([, text]) => text && !text.isHidden && (text.problem || text.lookUp));

  /** How many places show the form, and each of its fields. */
  const places = new Map<string, number>();
  /** A field that goes while its form stays takes its text along. One that is left with its form may come back. */
  const dropLost = () => {
    if (places.get(wholeForm)) for (const [name, text] of get()) if (text && !places.get(name)) write(name, null);
  };

  return {
    subscribe,
    get: (name: string) => get().get(name),
    write,

    /** Whether something is typed that no value holds yet, and that would be lost with the page. */
    isUnsettled: () => unsettled().length > 0,

    /** Waits for what is looked up. Whether every field then shows its value; the others say what they need. */
    settle: async () => {
      const lookUps = unsettled().map(([, text]) => text?.lookUp);
      const longestWait = new Promise((resolve) => setTimeout(resolve, longestWaitMs));
      // Where somebody has a text to mend, there is nothing to wait for.
      if (lookUps.every(Boolean)) await Promise.race([Promise.all(lookUps.map((lookUp) => lookUp?.())), longestWait]);
      const left = unsettled();
      for (const [name, text] of left)
        write(name, text && { ...text, problem: text.problem ?? stillLookingUp, isTold: true });
      return left.length === 0;
    },

    /** The fields show their values again. */
    clear: () => set(new Map()),

    /** The effect of a field, or of the whole form. */
    show: (name = wholeForm) => {
      const count = (change: 1 | -1) => {
        places.set(name, (places.get(name) ?? 0) + change);
        // Once the effects of the others have run, too.
        queueMicrotask(dropLost);
      };
      count(1);
      return () => count(-1);
    },
  };
};
