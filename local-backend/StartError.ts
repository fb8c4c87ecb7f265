/** A reason not to start that the developer can act on; shown without a stack trace. */
export class StartError extends Error {}
