import { canCapture, liveAudioTracks, stopMediaStream } from "./capture";
import { describeMicError } from "./micError";

const MIC_GRANT_TTL_MS = 15_000;

export type MicGrant = { blockedByPolicy: boolean; requestedAt: number } & (
  | { stream: MediaStream; error: null }
  | { stream: null; error: string }
);

let cached: MicGrant | null = null;
let expiry: ReturnType<typeof setTimeout> | undefined;
let inFlight: Promise<MicGrant> | null = null;

// A background tab's timers run late, so the age is checked as well.
const isFresh = (grant: MicGrant) => Date.now() - grant.requestedAt <= MIC_GRANT_TTL_MS;

function emptyCache(): MicGrant | null {
  const grant = cached;
  cached = null;
  clearTimeout(expiry);
  return grant;
}

function expire() {
  stopMediaStream(emptyCache()?.stream ?? null);
}

function keep(grant: MicGrant): MicGrant {
  expire();
  cached = grant;
  expiry = setTimeout(expire, MIC_GRANT_TTL_MS);
  return grant;
}

async function request(): Promise<MicGrant> {
  if (!canCapture()) {
    const error = "当前浏览器不支持麦克风 / Microphone not supported";
    return keep({ stream: null, error, blockedByPolicy: false, requestedAt: Date.now() });
  }
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
    return keep({ stream, error: null, blockedByPolicy: false, requestedAt: Date.now() });
  } catch (error) {
    const { blockedByPolicy, message } = describeMicError(error);
    return { stream: null, error: message, blockedByPolicy, requestedAt: Date.now() };
  }
}

/**
 * Opens the microphone. Call it first thing in the handler of a tap, while the browser still counts the
 * gesture. The stream is stopped after 15 s unless `takeMicGrant` claims it. Never rejects.
 */
export function acquireMicGrant(): Promise<MicGrant> {
  if (cached && isFresh(cached) && liveAudioTracks(cached.stream).length > 0) return Promise.resolve(cached);
  inFlight ??= request().finally(() => {
    inFlight = null;
  });
  return inFlight;
}

/** Hands the waiting grant over: from now on the caller stops its stream. */
export function takeMicGrant(): MicGrant | null {
  if (cached && !isFresh(cached)) expire();
  return emptyCache();
}
