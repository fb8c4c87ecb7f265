import { useEffect, useMemo, useState } from "react";
import type * as z from "zod/mini";
import { type ConfigSnapshot, recentConfigValue, watchAdminConfig } from "./adminConfig";

const LOADING: ConfigSnapshot = { stored: {}, isLoading: true, error: null };

function isLike<T>(value: unknown, fallback: T): value is T {
  return value !== null && typeof value === typeof fallback;
}

/**
 * One setting, live. The fallback applies while the setting is missing or of another type than the
 * fallback; a JSON setting is checked against its `schema` instead.
 */
export function useAdminConfig<T>(key: string, fallback: T, schema?: z.ZodMiniType<T>) {
  const [{ stored, isLoading, error }, setSnapshot] = useState(LOADING);
  useEffect(() => watchAdminConfig(key, setSnapshot), [key]);

  const recent = useMemo(() => recentConfigValue(key), [key]);
  const known = key in stored || error !== null ? stored[key] : recent;
  const parsed = useMemo(() => schema?.safeParse(known).data, [schema, known]);

  if (schema) return { value: parsed ?? fallback, isLoading, error };
  return { value: isLike(known, fallback) ? known : fallback, isLoading, error };
}

/** Several number or text settings in one read, live: `defaults` with the stored values laid over. */
export function useAdminConfigValues<Values extends Record<string, number | string>>(defaults: Values) {
  const [{ stored, isLoading, error }, setSnapshot] = useState(LOADING);
  const keyList = Object.keys(defaults).join(",");
  useEffect(() => watchAdminConfig(keyList.split(","), setSnapshot), [keyList]);

  const values: Values = useMemo(() => {
    const usable = Object.entries(stored).filter(([key, value]) => isLike(value, defaults[key]));
    return { ...defaults, ...Object.fromEntries(usable) };
  }, [stored, defaults]);
  return { values, isLoading, error };
}
