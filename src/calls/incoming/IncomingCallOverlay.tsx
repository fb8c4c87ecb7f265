import { useQuery } from "@tanstack/react-query";
import { Phone, PhoneOff, Video } from "lucide-react";
import { useEffect, useState } from "react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { CallControl } from "@/core/callScreen/CallControl";
import { CallFrame, CallTitle } from "@/core/callScreen/CallFrame";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { endDictations } from "@/core/onAir/conversation";
import { settings } from "@/core/settings";
import { playSound } from "@/platform/audio/playback";
import { Halo } from "../Halo";
import { type IncomingCall, toCallVariant } from "../signalling/callRow";
import { callerQuery } from "./api";
import { texts } from "./texts";

// Fetched while it rings, so that accepting reaches the microphone within the tap.
import "./answerCall";

function startRingtone() {
  const ring = new AbortController();
  void playSound(settings.ringtoneUrl, { signal: ring.signal, volume: 0.8, loop: true }).then((outcome) => {
    if (outcome === "failed") console.warn("[calls/incoming] the ringtone did not play");
  });
  return () => ring.abort();
}

interface IncomingCallOverlayProps {
  call: IncomingCall;
  onAccept: () => void;
  onReject: () => void;
}

export default function IncomingCallOverlay({ call, onAccept, onReject }: IncomingCallOverlayProps) {
  const t = useText();
  const [silenced, setSilenced] = useState(false);
  useEffect(() => (silenced ? undefined : startRingtone()), [silenced]);
  useEffect(endDictations, []);

  const { data: caller } = useQuery(callerQuery(call.callerId));
  const number = formatZumiNumber(call.callerNumber);
  const name = caller?.display_name;
  const isVideo = call.mode === "video";
  const variant = toCallVariant(call.callType);
  const plainKind = isVideo ? texts.video : texts.voice;

  const afterSilencing = (action: () => void) => () => {
    setSilenced(true);
    action();
  };

  return (
    <CallFrame className="z-popover low:pt-safe-4 pt-safe-16 low:pb-safe-4 pb-safe-14 md:justify-center">
      <p className="font-medium text-accent text-sm uppercase tracking-widest">{t(texts.incoming)}</p>
      <CallTitle className="wrap-anywhere mt-3 line-clamp-2 shrink-0 pb-1 text-center low:text-xl text-[min(1.875rem,8vw)]/tight tabular-nums font-bold">
        {name || number}
      </CallTitle>
      {name && <p className="mt-1 text-base text-muted tabular-nums">{number}</p>}
      <p className="mt-4 rounded-full border bg-fill px-3.5 py-1.5 text-sm">
        {t(variant === "normal" ? plainKind : texts[variant])}
        {variant !== "normal" && isVideo && ` · ${t(texts.video)}`}
      </p>
      {variant === "fenshen" && (
        <p className="mt-3 max-w-xs text-balance text-center text-sm text-warning">{t(texts.voiceIsLent)}</p>
      )}

      <div className="grid flex-1 place-items-center py-6 md:max-h-96">
        <Halo ringing colour="var(--color-accent)">
          <UserAvatar
            src={caller?.avatar_url}
            name={name || call.callerNumber}
            fallback={[...(name || call.callerNumber)].slice(0, 2).join("").toUpperCase()}
            size="2xl"
            className="relative size-40 shadow-float"
          />
        </Halo>
      </div>

      <div className="flex sticky -bottom-10 low:bottom-0 w-full max-w-68 justify-between">
        <CallControl
          icon={PhoneOff}
          caption={t(texts.reject)}
          look="danger"
          onClick={afterSilencing(onReject)}
        />
        <CallControl
          icon={isVideo ? Video : Phone}
          caption={t(texts.accept)}
          look="success"
          onClick={afterSilencing(onAccept)}
        />
      </div>
    </CallFrame>
  );
}
