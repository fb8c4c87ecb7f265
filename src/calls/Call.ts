import { toast } from "sonner";
import { startPoll } from "@/core/async/poll";
import { currentUserId, watchSession } from "@/core/auth/session";
import { pickText } from "@/core/language/text";
import { beginConversation } from "@/core/onAir/conversation";
import { silenceArrival, silenceHiddenRoom, silenceOutsider } from "@/core/onAir/visit";
import { onRows } from "@/core/realtime/feeds";
import { subscribe } from "@/core/realtime/subscribe";
import { loadRtcEngine } from "@/core/rtc/loadRtcEngine";
import { takeMicGrant } from "@/platform/microphone/micGrant";
import { resetAudioRoute, startCallNotice, stopCallNotice } from "@/platform/native/callServices";
import { reloadCallHistory } from "./dial/api";
import { requestRoomToken } from "./room/api";
import { callUidOf } from "./room/callUid";
import { RtcCall } from "./room/RtcCall";
import { runningCall } from "./runningCall";
import { textRule, texts } from "./screen/texts";
import { endCall, readCall, showInCall } from "./signalling/api";
import { type CallMode, type CallRow, type CallVariant, isFinished } from "./signalling/callRow";
import { startRingbackTone, stopRingbackTone } from "./tones";
import { CallTranslation } from "./translation/CallTranslation";

const END_POLL_MS = 3000;
/** The line is free after 90 seconds of silence. A hidden page may only act once a minute. */
const SIGN_MS = 30_000;

interface CallScreenParams {
  /** Also names the media room. */
  callId: string;
  mode: CallMode;
  callVariant: CallVariant;
  /** What the other side is called. */
  label: string;
}

/** One call with a person, from the moment its row exists. It ends once, whichever side or event ends it. */
export class Call {
  readonly params: CallScreenParams;
  readonly room: RtcCall;
  readonly translation: CallTranslation | null;
  readonly #releases: (() => void)[] = [];
  #ended = false;
  #hasSetVolume = false;

  /** Takes the waiting microphone grant over. */
  constructor(params: CallScreenParams) {
    const translated = params.callVariant !== "normal";
    this.params = params;
    this.room = new RtcCall(
      { requestToken: requestRoomToken, loadEngine: loadRtcEngine },
      { micStream: takeMicGrant()?.stream ?? null, remoteVolume: 100 },
    );
    this.translation = translated ? new CallTranslation(params.callId, params.callVariant) : null;
  }

  start(onEnd: () => void) {
    const { callId, label } = this.params;
    // A caller can be rung. Their first call must be over before this one takes the notice and the tones.
    runningCall.get()?.end();
    runningCall.set(this);
    silenceOutsider();
    startCallNotice("Zumi", label || "Call");
    window.addEventListener("pagehide", this.end);
    this.#releases.push(
      onEnd,
      () => runningCall.set(null),
      beginConversation({ byPress: true, onGiveWay: this.end }).end,
      () => window.removeEventListener("pagehide", this.end),
      // It may have ended in another tab or on another device.
      watchSession((session) => {
        if (!session) this.end();
      }),
      this.room.view.subscribe(() => this.#followRoom()),
      startPoll(() => this.#readRow(), END_POLL_MS),
      startPoll(() => showInCall(callId), SIGN_MS),
      subscribe(`call-end-${callId}`, {
        feeds: [
          onRows({ table: "active_calls", event: "UPDATE", filter: `id=eq.${callId}` }, (change) =>
            this.#followRow(change.new),
          ),
        ],
        onSync: () => this.#readRow(),
      }),
    );
    const { translation } = this;
    if (translation)
      this.#releases.push(translation.isHeard.subscribe(() => this.#mixVoices(translation.isHeard.get())));
    void this.#join();
  }

  /** The user's own press, after which they know where they are. */
  readonly hangUp = () => this.#finish();

  readonly end = () => {
    if (!this.#ended) silenceHiddenRoom();
    this.#finish();
  };

  #finish() {
    if (this.#ended) return;
    this.#ended = true;
    silenceArrival();
    for (const release of this.#releases.splice(0)) release();
    this.translation?.stop();
    void endCall(this.params.callId).then(reloadCallHistory);
    this.room.leave();
    stopRingbackTone();
    stopCallNotice();
    resetAudioRoute();
  }

  setTheirVolume(level: number) {
    this.#hasSetVolume = true;
    this.room.setRemoteAudioVolume(level);
  }

  /** Without a translation, the original must be heard: an allowance may be used up, or both speak the same. */
  #mixVoices(isTranslated: boolean) {
    if (!this.#hasSetVolume) this.room.setRemoteAudioVolume(isTranslated ? 0 : 100);
  }

  async #join() {
    const { callId, mode } = this.params;
    const [row, userId] = await Promise.all([this.#readRow(), currentUserId()]);
    if (this.#ended) return;
    await this.room.join(callId, mode, callUidOf(userId, row));
  }

  async #readRow() {
    const { data } = await readCall(this.params.callId);
    if (data) this.#followRow(data);
    return data;
  }

  #followRow(row: CallRow) {
    if (this.#ended) return;
    if (!isFinished(row)) return this.translation?.followRow(row);
    // Only a caller sees this, since whoever is called has a screen once they have answered.
    if (!row.answered_at) toast(pickText(texts.unanswered, textRule));
    this.end();
  }

  #followRoom() {
    const { state, errorMsg } = this.room.view.get();
    if (state === "calling") startRingbackTone();
    else stopRingbackTone();
    this.translation?.setConnected(state === "connected");

    // The screen closes at once, so the reason has to outlive it.
    if (state === "error") toast.error(pickText(texts.error, textRule), { description: errorMsg });
    if (state === "error" || state === "disconnected") this.end();
  }
}
