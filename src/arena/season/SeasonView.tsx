import type { ReactNode } from "react";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import type { Season } from "./season";
import { useArenaConfig } from "./useArenaConfig";

/** Like `QueryView`, except that the arena also runs without a season: its child then gets null. */
export function SeasonView({ children }: { children(season: Season | null): ReactNode }) {
  const { config, loading, failed, retry } = useArenaConfig();
  if (failed) return <ErrorState onRetry={retry} />;
  return loading ? <LoadingState /> : children(config);
}
