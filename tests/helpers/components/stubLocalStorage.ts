import { vi } from "vitest";

/** An empty local storage, for tests in Node. Like the real one, it lists its items as its own keys. */
export const stubLocalStorage = () => {
  const setItem = vi.fn((key: string, value: string) => {
    items[key] = value;
  });
  const items: Record<string, string> = Object.create({
    getItem: (key: string) => items[key] ?? null,
    setItem,
    removeItem: (key: string) => delete items[key],
  });
  vi.stubGlobal("localStorage", items);
  return { setItem };
};
