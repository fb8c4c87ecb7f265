import { Refusal } from "../Refusal.ts";

/**
 * A vendor has answered with an error: it did nothing, and charges nothing. Of a call that got no answer nobody
 * knows that.
 */
export class VendorRefusal extends Refusal {}
