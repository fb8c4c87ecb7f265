/*
 * Holds the theme in React state that starts from device storage, and writes each change back to
 * storage and to the root element's classes. A change of the stored key elsewhere flows the other
 * way, into the state.
 */
import { createContext, type ReactNode, use, useEffect, useLayoutEffect, useMemo, useState } from "react";
import { onChangeElsewhere } from "@/platform/deviceKeyChanges";
import { deviceStore } from "@/platform/deviceStore";

const STORE_KEY = "zumi-theme";

type Theme = "dark" | "light";

interface ThemeContextValue {
  theme: Theme;
  setTheme: (theme: Theme) => void;
  toggleTheme: () => void;
}

/**
 * Only the exact value "light" gives the light theme; a missing or unknown one gives dark.
 */
const storedTheme = (): Theme => (deviceStore.get(STORE_KEY) === "light" ? "light" : "dark");

const ThemeContext = createContext<ThemeContextValue>({ theme: "dark", setTheme() {}, toggleTheme() {} });

export function ThemeProvider({ children }: { children: ReactNode }) {
  const [theme, setTheme] = useState(storedTheme);

  // A layout effect runs before the browser paints, so a change never shows with the old classes.
  useLayoutEffect(() => {
    deviceStore.set(STORE_KEY, theme);
    const { classList } = document.documentElement;
    classList.toggle("light-theme", theme === "light");
    classList.toggle("dark", theme === "dark");
  }, [theme]);

  useEffect(() => onChangeElsewhere(STORE_KEY, () => setTheme(storedTheme)), []);

  const value = useMemo(
    () => ({ theme, setTheme, toggleTheme: () => setTheme((now) => (now === "dark" ? "light" : "dark")) }),
    [theme],
  );
  return <ThemeContext value={value}>{children}</ThemeContext>;
}

export function useTheme(): ThemeContextValue {
  return use(ThemeContext);
}
