import {
  createContext,
  type PropsWithChildren,
  useContext,
  useLayoutEffect,
  useMemo,
  useSyncExternalStore,
} from "react";
import { readPreference, writePreference } from "@/core/shell/preferences";

export const themePreferences = ["light", "dark", "system"] as const;
export type ThemePreference = (typeof themePreferences)[number];
export type ResolvedTheme = "light" | "dark";

type ThemeContextValue = {
  theme: ThemePreference;
  resolvedTheme: ResolvedTheme;
  setTheme(preference: ThemePreference): void;
};

const storageKey = "brevantil-theme";
const themeChangedEvent = "brevantil:theme-changed";

export const readThemePreference = () => {
  const stored = readPreference(storageKey);
  return themePreferences.find((preference) => preference === stored) ?? "light";
};

const systemDarkTheme = () => window.matchMedia("(prefers-color-scheme: dark)");

export const readSystemTheme = (): ResolvedTheme => (systemDarkTheme().matches ? "dark" : "light");

export const resolveTheme = (preference: ThemePreference, systemTheme: ResolvedTheme) =>
  preference === "system" ? systemTheme : preference;

export const applyTheme = (theme: ResolvedTheme) => {
  const root = document.documentElement;
  root.classList.remove("light", "dark");
  root.classList.add(theme);
  root.style.colorScheme = theme;
};

const setTheme = (preference: ThemePreference) => {
  writePreference(storageKey, preference);
  applyTheme(resolveTheme(preference, readSystemTheme()));
  window.dispatchEvent(new Event(themeChangedEvent));
};

/** The preference changes on this page, or in another tab. */
const followPreference = (onChange: () => void) => {
  const onStorage = ({ key }: StorageEvent) => {
    if (key === storageKey) onChange();
  };
  window.addEventListener(themeChangedEvent, onChange);
  window.addEventListener("storage", onStorage);
  return () => {
    window.removeEventListener(themeChangedEvent, onChange);
    window.removeEventListener("storage", onStorage);
  };
};

const followSystem = (onChange: () => void) => {
  const darkTheme = systemDarkTheme();
  darkTheme.addEventListener("change", onChange);
  return () => darkTheme.removeEventListener("change", onChange);
};

const ThemeContext = createContext<ThemeContextValue | null>(null);

export const ThemeProvider = ({ children }: PropsWithChildren) => {
  const theme = useSyncExternalStore(followPreference, readThemePreference);
  const systemTheme = useSyncExternalStore(followSystem, readSystemTheme);
  const resolvedTheme = resolveTheme(theme, systemTheme);
  useLayoutEffect(() => applyTheme(resolvedTheme), [resolvedTheme]);

  const value = useMemo(() => ({ theme, resolvedTheme, setTheme }), [theme, resolvedTheme]);
  return <ThemeContext value={value}>{children}</ThemeContext>;
};

export const useTheme = () => {
  const value = useContext(ThemeContext);
  if (!value) throw new Error("useTheme doit être utilisé dans ThemeProvider.");
  return value;
};
