import { useQuery } from "@tanstack/react-query";
import { useAuthReady } from "@/core/auth/session";
import { hasSecondaryPasswordQuery } from "./api";

/** Undefined until a read has succeeded. */
export function useHasSecondaryPassword() {
  return useQuery(hasSecondaryPasswordQuery(useAuthReady().accountId)).data;
}
