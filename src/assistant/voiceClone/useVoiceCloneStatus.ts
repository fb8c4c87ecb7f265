import { useQuery } from "@tanstack/react-query";
import { useAuth } from "@/core/auth/AuthProvider";
import { clonedAtQuery } from "./api";

/** Whether the user has a cloned voice. Every screen that asks reads it afresh. */
export function useVoiceCloneStatus() {
  const { user, profile, loading: signingIn, refresh: refreshProfile } = useAuth();
  const accountId = user && !user.is_anonymous ? user.id : null;
  const status = useQuery({ ...clonedAtQuery(accountId, refreshProfile), enabled: !signingIn });
  return {
    voiceId: profile?.voice_id ?? null,
    clonedAt: status.data ?? null,
    loading: status.isPending || status.isFetching,
    failed: status.isError,
    refresh: status.refetch,
  };
}
