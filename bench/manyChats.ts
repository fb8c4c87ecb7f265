import { sql } from "../local-backend/testing/backend.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { requestsOfScreen } from "./tools/requests.ts";

const FEW = 5;
const MANY = 500;

/** Each chat was begun by another person and has a message, so that the list has names and previews to find. */
async function userWithChats(count: number) {
  const user = await createUser();
  const friends = await sql<{ id: string }[]>`
    insert into auth.users (email, raw_user_meta_data)
    select gen_random_uuid() || '@example.com', jsonb_build_object('display_name', 'Friend ' || n)
    from generate_series(1, ${count}::integer) as n
    returning id`;
  for (const friend of friends) {
    await sql`
      insert into chat_messages (conversation_id, sender_id, content)
      values (private.find_or_create_direct_chat(${friend.id}, ${user.id}), ${friend.id}, 'Hello')`;
  }
  return user;
}

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  async function listChats(count: number) {
    const page = await browser.newPage({ user: await userWithChats(count) });
    return requestsOfScreen(page, "/home/messages", page.getByText(/^Friend \d+$/).nth(count - 1));
  }
  const few = await listChats(FEW);
  const many = await listChats(MANY);

  return [
    {
      name: `More requests for the messages list with ${MANY} chats than with ${FEW}`,
      value: ((many.length - few.length) * 100) / (MANY - FEW),
      atMost: 1,
      unit: "per 100 chats",
      note: `${many.length} against ${few.length}`,
    },
    {
      name: "The longest address among them",
      value: Math.max(...many.map(({ href }) => href.length)),
      // What every browser, proxy and gateway passes on.
      atMost: 2000,
      unit: "characters",
    },
  ];
}
