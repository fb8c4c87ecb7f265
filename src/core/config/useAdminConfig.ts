import { useQuery } from "@tanstack/react-query";
import { useMemo } from "react";
import type * as z from "zod/mini";
import { reloadQueries } from "../backend/queryClient";
import { onRows } from "../realtime/feeds";
import { useRealtime } from "../realtime/useRealtime";
import { adminConfigQuery } from "./api";

const NOTHING_STORED: Record<string, unknown> = {};

function isLike<T>(value: unknown, fallback: T): value is T {
  return value !== null && typeof value === typeof fallback;
}

function useStoredConfig(keys: string[]) {
  const query = adminConfigQuery(keys);
  const { data: stored = NOTHING_STORED, isLoading, error } = useQuery(query);
  const reload = () => reloadQueries(query.queryKey);
  useRealtime(`admin_config:${keys.join(",")}`, {
    feeds: keys.map((key) => onRows({ table: "admin_config", event: "*", filter: `key=eq.${key}` }, reload)),
    onSync: reload,
  });
  return { stored, isLoading, error: error?.message ?? null };
}

/**
 * One setting, live. The fallback applies while the setting is missing or of another type than the
 * fallback; a JSON setting is checked against its `schema` instead.
 */
export function useAdminConfig<T>(key: string, fallback: T, schema?: z.ZodMiniType<T>) {
  const { stored, ...state } = useStoredConfig([key]);
  const known = stored[key];
  const parsed = useMemo(() => schema?.safeParse(known).data, [schema, known]);

  if (schema) return { value: parsed ?? fallback, ...state };
  return { value: isLike(known, fallback) ? known : fallback, ...state };
}

/** Several number or text settings in one read, live: `defaults` with the stored values laid over. */
export function useAdminConfigValues<Values extends Record<string, number | string>>(defaults: Values) {
  const { stored, ...state } = useStoredConfig(Object.keys(defaults));
  const values: Values = useMemo(() => {
    const usable = Object.entries(stored).filter(([key, value]) => isLike(value, defaults[key]));
    return { ...defaults, ...Object.fromEntries(usable) };
  }, [stored, defaults]);
  return { values, ...state };
}
