/*
 * Shows a card that leads to the recording page, for people without a cloned voice. The status
 * query decides who is invited, and a count kept on the device decides when the card retires. A
 * press passes through requireAuth, which can open the dialog for binding an account on the way.
 */
import { Mic } from "lucide-react";
import { lazy, useLayoutEffect, useState } from "react";
import { useRequireAuth } from "@/core/auth/useRequireAuth";
import { useExpectedRows } from "@/core/cache/useExpectedRows";
import { pickText } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { CardButton } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { useNavigate } from "@/ui/frame/useNavigate";
import { toast } from "@/ui/overlays/lazyToast";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import { countShowing, hasRetired } from "./invitationCount";
import { texts } from "./invitationTexts";
import { useVoiceCloneStatus } from "./useVoiceCloneStatus";

/**
 * `lazy` needs a default export, so the named one is handed over as such. The import starts when
 * the dialog is first rendered.
 */
const BindAccountDialog = lazy(async () => ({
  default: (await import("@/accounts/phoneSignIn/BindAccountDialog")).BindAccountDialog,
}));

const HINT_DELAY_MS = 1200;

/**
 * The text is picked when the timer fires, outside any render, where the `t` of a hook is not at
 * hand.
 */
const showHint = () => toast.message(pickText(texts.laterHint), { icon: "🤖", duration: 8000 });

/** The home page's invitation to record a voice. After a few showings it gives up. */
export function VoiceCloneCta() {
  const t = useText();
  const navigate = useNavigate();
  const { voiceId, loading, failed } = useVoiceCloneStatus();
  const { requireAuth, bindOpen, setBindOpen, onBound } = useRequireAuth();
  const bindWanted = useOpeningCount(bindOpen) > 0;
  const [retired, setRetired] = useState(hasRetired);
  // A failed read invites nobody, since the user may well have a voice already.
  const invited = voiceId || failed ? [] : ["record"];
  // `undefined` marks an answer still to come, unlike the empty list, which says that there is no
  // invitation.
  const shown = useExpectedRows("voice_invitation", loading ? undefined : invited).length > 0 && !retired;

  // Before the paint, so that the showing which retires it is never seen.
  useLayoutEffect(() => {
    if (!shown) return;
    const outcome = countShowing();
    setRetired(outcome.retired);
    // The timer has no cleanup on purpose of order: retiring turns `shown` false and runs this
    // effect again, and a cleanup would cancel the hint at that moment. It comes with the sixth
    // showing at the earliest, so the card is seen five times.
    if (outcome.hint) setTimeout(showHint, HINT_DELAY_MS);
  }, [shown]);

  return (
    <>
      {shown && (
        <CardButton
          variant="accent"
          padding="sm"
          className="flex animate-fade-in items-center gap-3"
          onClick={() => requireAuth(() => navigate("/voice-clone-record"))}
        >
          <IconTile icon={Mic} tone="brand" className="rounded-full!" />
          <span className="min-w-0 flex-1">
            <span className="block font-semibold text-sm">{t(texts.invitation)}</span>
            <span className="block text-balance text-muted text-xs">{t(texts.invitationDetail)}</span>
          </span>
          <span className="shrink-0 font-semibold text-accent text-sm">{t(texts.start)}</span>
        </CardButton>
      )}
      <OnDemand onFail={() => setBindOpen(false)}>
        {bindWanted && <BindAccountDialog open={bindOpen} onOpenChange={setBindOpen} onBound={onBound} />}
      </OnDemand>
    </>
  );
}
