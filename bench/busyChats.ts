/*
 * Checks that chats stay complete and in order while 100 of them are busy at once. In each chat
 * both sides write 20 messages, and every delay is noted. Only when all talking has ended are the
 * messages heard by each side compared with those stored. The figure counts the damaged chats,
 * while speed appears just in its note.
 */
import { randomUUID } from "node:crypto";
import { isDeepStrictEqual } from "node:util";
import { storedMessages } from "../local-backend/testing/features/chats.ts";
import { openBareChat } from "./tools/bareChat.ts";
import type { Figure } from "./tools/figure.ts";
import { openMany } from "./tools/openMany.ts";

const CHATS = 100;
const MESSAGES_EACH = 20;

type Chat = Awaited<ReturnType<typeof openBareChat>>;

/** Both sides write at once, each its next message as soon as the peer has its last. Gives the delays. */
async function talk({ sides: [one, other] }: Chat) {
  const delays: number[] = [];
  async function write(name: string, writer: typeof one, reader: typeof one) {
    for (let line = 0; line < MESSAGES_EACH; line++) {
      const start = performance.now();
      const id = randomUUID();
      // Listens for the id while the message is still being sent, so an early arrival is not
      // missed. The delay thus lasts until both the sending and the receiving are done.
      await Promise.all([writer.send(`${name} ${line}`, id), reader.receive(id)]);
      delays.push(performance.now() - start);
    }
  }
  await Promise.all([write("one", one, other), write("other", other, one)]);
  // Each side waits for 2 × 20 = 40 messages, its own included, because `isIntact` compares
  // everything that was heard.
  await Promise.all([one, other].map(({ news }) => news.received(2 * MESSAGES_EACH)));
  return delays;
}

/** Every stored message once, each writer's in their order, and the same sequence on both sides. */
async function isIntact({ chatId, sides }: Chat) {
  const rows = await storedMessages(chatId);
  const texts = new Map(rows.map(({ id, content }) => [id, content ?? ""]));
  const stored = [...texts.values()];
  const [heard = [], heardByPeer] = sides.map((side) => side.heard().map((id) => texts.get(id) ?? ""));
  const byWriter = (texts: string[]) => Object.groupBy(texts, (text) => text.split(" ")[0] ?? "");
  // The two sides must agree on the whole sequence, but the store is compared writer by writer,
  // "one 3" belonging to "one". Messages written at the same moment may be stored in another order
  // than they were heard.
  return isDeepStrictEqual(heard, heardByPeer) && isDeepStrictEqual(byWriter(heard), byWriter(stored));
}

export async function measure(): Promise<Figure[]> {
  await using chats = await openMany(CHATS, openBareChat);

  const start = performance.now();
  const delays = (await Promise.all(chats.map(talk))).flat().toSorted((a, b) => a - b);
  const rate = delays.length / ((performance.now() - start) / 1000);
  // With 100 chats there are 100 × 2 × 20 = 4000 delays, so this takes index 3960 of the ascending
  // list.
  const slow = delays[Math.floor(delays.length * 0.99)] ?? Number.NaN;

  return [
    {
      name: `Chats with a lost, repeated or misplaced message, of ${CHATS} in which both sides send ${MESSAGES_EACH} at once`,
      value: (await Promise.all(chats.map(isIntact))).filter((intact) => !intact).length,
      atMost: 0,
      note: `${rate.toFixed(0)} messages a second, 99th percentile ${slow.toFixed(0)} ms`,
    },
  ];
}
