/*
 * Passes a code and link to the send function as a signed webhook, and turns its answer into
 * success, a refusal or an error.
 */
import { signWebhook } from "../../supabase/functions/_shared/adapters/webhookSignature.ts";
import type { HostContext } from "../context.ts";
import { Refusal } from "./refusals.ts";

/**
 * The hook_timeout text in refusals.ts names these five seconds.
 */
const PATIENCE_MS = 5000;

export const hookSecretOf = ({ serviceKey }: Pick<HostContext, "serviceKey">) =>
  `v1,whsec_${Buffer.from(serviceKey).toString("base64")}`;

/** Has the app send a code and link, as a hosted project's service does with its send hooks. */
export async function callSendHook(context: HostContext, order: object) {
  // Serialised once, because the signature covers exactly this text.
  const body = JSON.stringify(order);
  const reply = await fetch(`${context.url}/functions/v1/send-sign-in-code`, {
    method: "POST",
    headers: {
      "content-type": "application/json",
      ...(await signWebhook(body, hookSecretOf(context))),
    },
    body,
    signal: AbortSignal.timeout(PATIENCE_MS),
  }).catch(() => {
    // Covers every failed fetch, not just a timeout.
    throw new Refusal("hook_timeout");
  });
  const { error } = await reply.json();
  // A plain Error, which startAuth logs and answers with 500.
  if (!reply.ok) throw new Error(`The send hook answered with ${reply.status}`);
  if (error) throw new Refusal("unknown", error.message);
}
