import { reloadQueries } from "@/core/backend/queryClient";

/** Every query of the mall begins with this key, since one product shows on most of its screens. */
export const mallKey = (...parts: unknown[]) => ["mall", ...parts];

export const reloadMall = () => reloadQueries(mallKey());
