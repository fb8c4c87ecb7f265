import { delay } from "../_shared/delay.ts";
import { digest } from "../_shared/digest.ts";
import type { TranslationPort } from "../_shared/ports/translation.ts";
import { seal, unseal } from "../_shared/sealing.ts";
import type { Context } from "../_shared/serverFunction.ts";

type Request = Parameters<TranslationPort["translate"]>[0];

const LOOK_AGAIN_MS = 300;

/**
 * What is translated for the first reader serves all others, also those who ask at the same moment, as the members of a
 * group do. Only whoever has the text can open what is stored of it.
 */
export async function translateOnce(
  { afterReply, port, sql }: Pick<Context, "afterReply" | "port" | "sql">,
  request: Request,
): Promise<string> {
  const text = JSON.stringify([request.from, request.to, request.text]);
  const name = await digest(`shared translation of ${text}`);
  for (;;) {
    const [{ sealed, is_callers }] = await sql<[{ sealed: string | null; is_callers: boolean }]>`
      select * from private.find_shared_translation(${name})`;
    if (sealed) return unseal(sealed, text);
    if (is_callers) break;
    await delay(LOOK_AGAIN_MS);
  }

  async function share(translated: string) {
    const sealed = await seal(translated, text);
    await sql`
      update private.shared_translations set sealed = ${sealed}, asked_at = now() where digest = ${name}`;
  }
  try {
    const translated = await port("translation").translate(request);
    afterReply(share(translated));
    return translated;
  } catch (error) {
    // The next one tries, on an allowance of their own.
    await sql`delete from private.shared_translations where digest = ${name} and sealed is null`;
    throw error;
  }
}
