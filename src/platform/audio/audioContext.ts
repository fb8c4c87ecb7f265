declare global {
  interface Window {
    webkitAudioContext?: typeof AudioContext;
  }
}

export function createAudioContext(): AudioContext {
  const Context = window.AudioContext ?? window.webkitAudioContext;
  return new Context();
}

/** A browser refuses this outside a user's gesture; the context then simply stays silent. */
export function resumeAudioContext(context: AudioContext): void {
  context.resume().catch(() => {});
}

export function closeAudioContext(context: AudioContext | null): void {
  context?.close().catch(() => {});
}
