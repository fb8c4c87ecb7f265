import { useQuery } from "@tanstack/react-query";
import { useAuth } from "@/core/auth/AuthProvider";
import { readClonedAt } from "./api";

/** Whether the user has a cloned voice. Every screen that asks reads it afresh. */
export function useVoiceCloneStatus() {
  const { user, profile, loading: signingIn, refresh: refreshProfile } = useAuth();
  const status = useQuery({
    queryKey: ["voice_clone_status", user?.id],
    async queryFn() {
      if (!user || user.is_anonymous) return null;
      await refreshProfile();
      return readClonedAt(user.id);
    },
    enabled: !signingIn,
    refetchOnReconnect: false,
  });
  return {
    voiceId: profile?.voice_id ?? null,
    clonedAt: status.data ?? null,
    loading: status.isPending || status.isFetching,
    refresh: status.refetch,
  };
}
