/*
 * Gives the tabs of the vote dialog one way to cast a vote, together with the contestant and the
 * settings. A tab calls `send`, which either asks for a sign-in or starts the `pageantVote` deed;
 * when that is done, the voter sees a toast and `onVoted` runs.
 */
import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useDeed } from "@/core/deeds/useDeed";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { type Candidate, type Cast, pageantVote } from "./api";
import { refusals, texts } from "./texts";
import type { useVoteSettings } from "./useVoteSettings";

interface CastOptions {
  contestant: Candidate;
  settings: ReturnType<typeof useVoteSettings>;
  onVoted(): void;
}

/** What a tab of the dialog works with. */
export type Ballot = ReturnType<typeof useCast>;

export function useCast({ contestant, settings, onVoted }: CastOptions) {
  const t = useText();
  const { user } = useAuth();
  const askToSignIn = useAskToSignIn();
  const payment = useDeed(pageantVote(contestant), {
    // The text travels with the order, so it fits the vote that was sent even if the tab has
    // changed since.
    onDone(_, { success }) {
      toast.success(t(success));
      onVoted();
    },
    refusals: refusals(settings.freeLimit),
  });

  // An anonymous session has a user too, so a check for a missing one would not be enough. The
  // cast is not kept on that path.
  function send(cast: Cast, success: Text) {
    if (!user || user.is_anonymous) askToSignIn(t(texts.signIn));
    else payment.mutate({ voterId: user.id, cast, success });
  }
  return { contestant, settings, send, isPending: payment.isPending };
}
