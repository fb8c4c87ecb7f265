import type { RtcCallState } from "../room/RtcCall";
import type { CallVariant } from "../signalling/callRow";

export const VARIANT_LOOKS: Record<
  CallVariant,
  { sign: string; colour: string; badge: string; kind: string }
> = {
  normal: { sign: "📞", colour: "#22c55e", badge: "📞 Voice Call", kind: "📞 Voice Call" },
  tongsheng: { sign: "🔊", colour: "#f97316", badge: "🔊 Interpreter Mode", kind: "🔊 Interpreter" },
  fenshen: { sign: "👤", colour: "#3b82f6", badge: "👤 Avatar Mode", kind: "👤 Avatar" },
};

export const STATE_COLOURS: Record<RtcCallState, string> = {
  idle: "#6b7280",
  calling: "#eab308",
  connected: "#22c55e",
  disconnected: "#ef4444",
  error: "#ef4444",
};
