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
  async function write(name: string, { send }: typeof one, { feed }: typeof one) {
    for (let line = 0; line < MESSAGES_EACH; line++) {
      const start = performance.now();
      const text = `${name} ${line}`;
      async function arrival() {
        while (!textsOf(feed).includes(text)) await feed.received(feed.events.length + 1);
        delays.push(performance.now() - start);
      }
      await Promise.all([send(text), arrival()]);
    }
  }
  await Promise.all([write("one", one, other), write("other", other, one)]);
  await Promise.all([one, other].map(({ feed }) => feed.received(2 * MESSAGES_EACH)));
  return delays;
}

const textsOf = ({ events }: Chat["sides"][0]["feed"]) =>
  events.map((change) => ("content" in change.new ? String(change.new.content) : ""));

/** Every stored message once, each writer's in their order, and the same sequence on both sides. */
async function isIntact({ chatId, sides }: Chat) {
  const stored = (await storedMessages(chatId)).map(({ content }) => content ?? "");
  const [heard = [], heardByPeer] = sides.map(({ feed }) => textsOf(feed));
  const byWriter = (texts: string[]) => Object.groupBy(texts, (text) => text.split(" ")[0] ?? "");
  return isDeepStrictEqual(heard, heardByPeer) && isDeepStrictEqual(byWriter(heard), byWriter(stored));
}

export async function measure(): Promise<Figure[]> {
  await using chats = await openMany(CHATS, openBareChat);

  const start = performance.now();
  const delays = (await Promise.all(chats.map(talk))).flat().toSorted((a, b) => a - b);
  const rate = delays.length / ((performance.now() - start) / 1000);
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
