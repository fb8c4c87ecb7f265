export const canCapture = () => typeof navigator.mediaDevices?.getUserMedia === "function";

/** The WeChat in-app browser claims to capture, but does not deliver. */
export function isMicUnsupportedBrowser(): boolean {
  return /MicroMessenger/i.test(navigator.userAgent) || !canCapture();
}

/** One channel, cleaned of echo and noise: what speech recognition wants. */
export function captureSpeech(): Promise<MediaStream> {
  return navigator.mediaDevices.getUserMedia({
    audio: { channelCount: 1, echoCancellation: true, noiseSuppression: true, autoGainControl: true },
  });
}

export function liveAudioTracks(stream: MediaStream | null | undefined): MediaStreamTrack[] {
  return stream?.getAudioTracks().filter((track) => track.readyState === "live") ?? [];
}

export function stopMediaStream(stream: MediaStream | null): void {
  for (const track of stream?.getTracks() ?? []) track.stop();
}
