import { observable } from "@/core/async/observable";

/** The one call with a person that is running, whichever screen holds it. */
export const runningCall = observable<{ end(): void } | null>(null);
