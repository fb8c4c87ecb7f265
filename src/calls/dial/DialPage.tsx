import { ChevronRight, Phone, Sparkles, UsersRound, Video } from "lucide-react";
import { useEffect, useState } from "react";
import { Link } from "react-router";
import { AIVoiceOverlay } from "@/assistant/voiceChat/AIVoiceOverlay";
import { isVisitor } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { gestureMicStore } from "@/core/voice/gestureMic";
import { IconButton } from "@/ui/actions/IconButton";
import { IconTile } from "@/ui/content/IconTile";
import { Page } from "@/ui/frame/Page";
import { useNavigate } from "@/ui/frame/useNavigate";
import { checkBrowser, requestMicrophone } from "../requestMicrophone";
import type { CallMode, CallVariant } from "../signalling/callRow";
import { useStartCall } from "../useStartCall";
import { CallHistory } from "./CallHistory";
import { CallModeSheet, VideoTypeSheet } from "./CallKindSheets";
import { confirmLinkedCall } from "./confirmLinkedCall";
import { appendNumberKey } from "./dialedNumber";
import { InterpreterButton } from "./InterpreterButton";
import { KeyPad } from "./KeyPad";
import { NumberDisplay } from "./NumberDisplay";
import { padTexts } from "./padTexts";
import { texts } from "./texts";
import { useDialLink } from "./useDialLink";

export default function DialPage() {
  const t = useText();
  const navigate = useNavigate();
  const { activeCall, callScreen, startCall, myZumiNumber } = useStartCall();
  const [entered, setEntered] = useState("");
  const [sheet, setSheet] = useState<CallMode | null>(null);
  const [smartCall, setSmartCall] = useState(false);
  const closeSheet = () => setSheet(null);

  // A full display takes no more digits, so whoever dials the next number would call this one again.
  useEffect(() => {
    if (activeCall) setEntered("");
  }, [activeCall]);

  useDialLink({
    canCall: myZumiNumber !== "",
    onNumber: setEntered,
    async onCall(request) {
      if (await confirmLinkedCall(request, t)) await startCall(request.number, request.mode, request.variant);
    },
  });

  async function call() {
    // It also turns a visitor down.
    if (isVisitor() || !entered.includes("*")) await startCall(entered, "audio");
    else if (await requestMicrophone(t)) setSmartCall(true);
  }

  const callAs = (mode: CallMode) => (variant: CallVariant) => {
    closeSheet();
    void startCall(entered, mode, variant);
  };

  if (callScreen) return callScreen;

  const pad = (
    <div className="mx-auto -mt-2 flex w-full max-w-sm flex-col gap-2">
      <NumberDisplay entered={entered} onChange={setEntered} />
      <KeyPad onPress={(key) => setEntered(appendNumberKey(entered, key))} />
      <div className="flex flex-wrap items-center justify-around gap-y-2 pt-1.5">
        <IconButton
          label={t(padTexts.contacts)}
          icon={UsersRound}
          variant="secondary"
          size="lg"
          onClick={() => navigate("/home/messages")}
        />
        <IconButton
          label={t(padTexts.video)}
          icon={Video}
          variant="secondary"
          size="lg"
          onClick={() => setSheet("video")}
        />
        <IconButton
          label={t(padTexts.call)}
          icon={Phone}
          variant="success"
          size="lg"
          className="w-24"
          onClick={call}
        />
        <InterpreterButton label={t(padTexts.interpreter)} size="lg" onClick={() => setSheet("audio")} />
      </div>
    </div>
  );

  // A window too low for both halves scrolls as a whole, so that no key is out of reach.
  return (
    <Page bleed title="Zumi Dial" width="narrow" footer={pad} className="min-h-120">
      <button
        type="button"
        onClick={() => checkBrowser(t) && gestureMicStore.openWithGestureMic()}
        className="mx-4 mt-3 flex items-center gap-3 rounded-card border border-accent/30 bg-accent-soft p-3 text-left transition active:scale-[0.99]"
      >
        <IconTile icon={Sparkles} tone="brand" />
        <span className="min-w-0 flex-1">
          <span className="block font-semibold">Call My AI</span>
          <span className="block text-muted text-sm">{t(texts.slogan)}</span>
        </span>
        <ChevronRight aria-hidden className="size-4 text-accent" />
      </button>
      <Link
        to="/home/apps/marketplace"
        className="flex min-h-11 shrink-0 items-center justify-center px-4 text-center text-accent text-sm"
      >
        {t(texts.market)}
      </Link>
      <CallHistory onPick={setEntered} />

      {smartCall && (
        <AIVoiceOverlay
          mode="smart_call"
          avatarName="My AI"
          avatarEmoji="✨"
          onClose={() => navigate("/home/messages")}
        />
      )}
      <VideoTypeSheet open={sheet === "video"} onClose={closeSheet} onPick={callAs("video")} />
      <CallModeSheet open={sheet === "audio"} onClose={closeSheet} onPick={callAs("audio")} />
    </Page>
  );
}
