import * as z from "zod/mini";
import { failureFromReply } from "./apiResult";
import { supabase } from "./client";
import { platformSourceHeaders } from "./platformSource";

const optionalText = z.catch(z.nullish(z.string()), null);

const verdictSchema = z.object({
  ok: z.boolean(),
  message: optionalText,
  error: optionalText,
  result: z.catch(z.nullish(z.object({ message: optionalText })), null),
});

export type MoneyActionResult<Reply> =
  { ok: true; reply: Reply } | { ok: false; detail: string; code?: string };

/**
 * Calls a server function that moves money or acts for the assistant; `success` describes the reply of
 * an action that was carried out. These functions refuse with `ok` false, a `message` and a bare code
 * as `error`, of which `callApi` would keep nothing.
 */
export async function callMoneyAction<Reply>(
  name: string,
  body: object,
  success: z.ZodMiniType<Reply>,
): Promise<MoneyActionResult<Reply>> {
  const { data, error, response } = await supabase.functions.invoke(name, {
    body,
    headers: platformSourceHeaders(),
  });
  if (error) return { ok: false, detail: (await failureFromReply(name, response, error)).error.message };

  const verdict = verdictSchema.safeParse(data).data;
  const reply = success.safeParse(data);
  if (verdict?.ok && reply.success) return { ok: true, reply: reply.data };
  const code = verdict?.error ?? undefined;
  return { ok: false, code, detail: verdict?.result?.message ?? verdict?.message ?? code ?? "" };
}

/** A screen's own failure text, followed by the server's reason where it gave one. */
export function withDetail(text: string, detail: string): string {
  return detail ? `${text}: ${detail}` : text;
}
