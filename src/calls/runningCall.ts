import { observable } from "@/core/async/observable";

/** The one call with a person that is running, whichever screen holds it. */
export const runningCall = observable<{ params: { callId: string }; end(): void } | null>(null);

export const isRunning = (callId: string) => runningCall.get()?.params.callId === callId;
