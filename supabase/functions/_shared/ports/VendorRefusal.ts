import { Refusal } from "../Refusal.ts";

/**
 * A vendor has answered with an error: it did nothing, and charges nothing. Of a call that got no answer nobody
 * knows that.
 */
export class VendorRefusal extends Refusal {
  /** For its adapter alone. */
  readonly reply: { status: number; text: string } | undefined;

  constructor(code: string, message?: string, reply?: VendorRefusal["reply"]) {
    super(code, message);
    this.reply = reply;
  }
}

/** No message gets to this recipient, however often one is sent. The reader is told why, in both languages. */
export class UnreachableRecipient extends VendorRefusal {
  constructor(reason: string) {
    super("unreachable_recipient", reason);
  }
}
