/*
 * Holds one value in a closure and calls its listeners synchronously at each `set`, so plain code
 * and React components can follow the same state.
 */
import { useSyncExternalStore } from "react";

/** A minimal store outside React, for state driven by timers, requests and events. */
export const createStore = <State>(initial: State) => {
  let state = initial;
  const listeners = new Set<() => void>();
  return {
    get: () => state,
    set: (next: State) => {
      // The value changes before the listeners run, so one that calls `get` reads the new value.
      state = next;
      for (const listener of listeners) listener();
    },
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
};
type Store<State> = ReturnType<typeof createStore<State>>;

export const useStore = <State>({ subscribe, get }: Pick<Store<State>, "subscribe" | "get">) =>
  useSyncExternalStore(subscribe, get);
