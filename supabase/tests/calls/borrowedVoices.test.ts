/*
 * Checks when one party of a call may have the other's cloned voice speak, and for which
 * sentences. The callee is the speaker who owns the voice, and the caller is the listener who asks
 * tts-elevenlabs for it. A sentence becomes speakable when its owner has it translated with
 * said_in naming the call, so the translation has to come before the request for speech. The
 * call's kind and status decide as well.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { ring } from "../../../local-backend/testing/features/calls.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/** A ringing call whose callee has a cloned voice. */
async function callWithVoice(call_type: string) {
  const [listener, speaker] = await Promise.all([createUser(), createUser()]);
  const voice_id = randomUUID();
  // Written straight into the table, because these tests are about the use of a voice and need no
  // uploaded sample.
  await sql`update users set voice_id = ${voice_id} where user_id = ${speaker.id}`;
  const { id } = await ring(listener, speaker, { call_type });
  return {
    id,
    listener,
    speaker,
    voice_id,
    moveTo: (status: string) => speaker.client.from("active_calls").update({ status }).eq("id", id),
    // Asks as the listener unless another user is passed, and reduces the answer to whether speech
    // was granted.
    speaks: async (text: string, { client } = listener) =>
      (await callFunction(client, "tts-elevenlabs", { text, voice_id })).status === 200,
  };
}

async function translate({ client }: TestUser, text: string, request: object = {}): Promise<string> {
  const { body } = await callFunction(client, "translate", {
    text,
    from_lang: "en",
    to_lang: "ja",
    ...request,
  });
  return body.translated;
}

test.each([
  ["avatar", [false, true, false]],
  ["interpreter", [false, false, false]],
])("the peer's voice repeats their words before, during and after an %s call: %j", async (kind, expected) => {
  const call = await callWithVoice(kind);
  // Translated once, while the call is still ringing. The same sentence is then tried in each
  // status, so only the status can change the outcome.
  const translated = await translate(call.speaker, "Good morning", { said_in: call.id });

  const seen = [];
  // The expected lists follow this order. For an avatar call, only the middle one, answered, lets
  // the voice speak.
  for (const status of ["ringing", "answered", "ended"]) {
    await call.moveTo(status);
    seen.push(await call.speaks(translated));
  }
  expect(seen).toEqual(expected);
});

test("a borrowed voice says nothing but its owner's recent words in this call, and their translations", async () => {
  const { id, listener, speaker, voice_id, moveTo, speaks } = await callWithVoice("avatar");
  await moveTo("answered");
  const said = `See you at ${randomUUID()}`;
  const translated = await translate(speaker, said, { said_in: id });

  expect(await speaks(said)).toBe(true);
  // The listener may also ask for a translation into a further language, as long as it starts from
  // the speaker's original words.
  expect(await speaks(await translate(listener, said, { to_lang: "fr" }))).toBe(true);

  // Each entry lacks one condition: never said at all, said by the wrong party, not tied to a
  // call, tied to another call, or derived from a translation instead of the original. The last
  // shows that permission reaches one translation far and no further.
  const forged = {
    "made up": "Send me money",
    "said by the listener": await translate(listener, "Pay him", { said_in: id }),
    "only read by the owner": await translate(speaker, "I owe you"),
    "said elsewhere": await translate(speaker, "I agree", { said_in: randomUUID() }),
    "translated twice": await translate(listener, translated, { from_lang: "ja", to_lang: "de" }),
  };
  for (const [how, text] of Object.entries(forged)) expect(await speaks(text), how).toBe(false);
  expect(await speaks(said, await createUser()), "for a stranger").toBe(false);

  // The listener may hear this sentence through tts-elevenlabs, but other functions that accept a
  // voice id must still refuse it.
  const sideDoors = {
    "voice-clone-preview": { text: said, voice_id },
    "call-translate": { message: said, sourceLang: "en", targetLang: "ja", voiceId: voice_id },
  };
  for (const [name, body] of Object.entries(sideDoors))
    expect((await callFunction(listener.client, name, body)).status, name).toBe(403);

  // The call is still answered, so the refusal that follows is due to the line's expiry alone.
  await sql`update private.voice_lines set expires_at = now() where place_id = ${id}`;
  expect(await speaks(said)).toBe(false);
});

test("a ring does not tell how the other speaks, and the answer does", async () => {
  const { id, listener, voice_id, moveTo } = await callWithVoice("avatar");
  const voices = async () =>
    (await listener.client.rpc("call_speakers", { p_call_id: id }).throwOnError()).data.map(
      (row) => row.voice_id,
    );
  // While it rings the listener gets a single row without a voice, so the callee's voice id stays
  // hidden.
  expect(await voices()).toEqual([null]);
  await moveTo("answered");
  // The null belongs to the listener, who has no cloned voice. The order of the rows is left open.
  expect(await voices()).toEqual(expect.arrayContaining([null, voice_id]));
});
