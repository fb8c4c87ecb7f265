import { expect, type Page } from "@playwright/test";
import { connect } from "../../local-backend/database/openDatabase.ts";
import type { BackendAddress } from "../../local-backend/host.ts";
import { defaultSettings } from "../../local-backend/settings.ts";
import { backend } from "../../local-backend/testing/backend.ts";
import { callFunction } from "../../local-backend/testing/functions.ts";
import { startKillableHost } from "../../local-backend/testing/killableHost.ts";
import { createStatelessClient } from "../../supabase/functions/_shared/clients.ts";
import { demoUsers } from "../../supabase/seed/core.ts";
import { button } from "../fixtures/button.ts";
import { composer, history, message, send } from "../fixtures/chat.ts";
import { connectByLine } from "../fixtures/line.ts";
import { test } from "../fixtures/test.ts";

/** The client waits up to ten seconds between two attempts to reconnect. */
const RECONNECT = { timeout: 30_000 };

async function signIn({ url, anonKey }: BackendAddress, email: string) {
  const client = createStatelessClient(url, anonKey);
  const password = defaultSettings().DEMO_PASSWORD ?? "";
  const { data, error } = await client.auth.signInWithPassword({ email, password });
  if (error) throw error;
  return { client, session: data.session };
}

async function failToSend(page: Page, text: string) {
  await send(page, text);
  await expect(page.getByText("Message not sent").first()).toBeVisible();
  await expect(button(page, "Try again")).toBeVisible();
}

/** The page's next insert is stored, but `meanwhile` happens and the reply never arrives. */
function loseNextReply(page: Page, meanwhile?: () => Promise<void>) {
  return page.route(
    (url) => url.pathname.endsWith("/chat_messages") && url.search === "?select=*",
    async (route) => {
      expect((await route.fetch()).status()).toBe(201);
      await meanwhile?.();
      await route.abort();
    },
    { times: 1 },
  );
}

test("a chat outlasts a killed backend and a lost network, with every message once and in order", async ({
  newPage,
}) => {
  test.slow();
  await using host = await startKillableHost(backend.appUrl);
  const [ann, ben] = await Promise.all([
    signIn(host.address(), demoUsers.alice.email),
    signIn(host.address(), demoUsers.wei.email),
  ]);
  const sql = connect(host.address().databaseUrl, 1);
  const [{ id }] = await sql<[{ id: string }]>`
    select private.create_group_chat(${ann.session.user.id}, 'Us', null, array[${ben.session.user.id}::uuid]) as id`;
  await sql`update user_profiles set language = 'en'`;
  await sql.end();

  const stored = { [`chat:translate:${id}`]: "0" };
  const [annPage, benPage] = await Promise.all([
    newPage({ user: ann, stored }),
    newPage({ user: ben, stored }),
  ]);
  using _annLine = await connectByLine(annPage, host.address);
  using benLine = await connectByLine(benPage, host.address);
  const pages = [annPage, benPage];
  await Promise.all(pages.map((page) => page.goto(`/chat/${id}`)));
  const screens = await Promise.all(pages.map((page) => history(page).elementHandle()));

  const lines = (count: number) => Array.from({ length: count }, (_, n) => `Line ${n + 1}`);
  async function expectLines(count: number, on = pages) {
    for (const page of on) {
      await expect(message(page, /^Line \d+$/)).toHaveText(lines(count), RECONNECT);
      // Until then the last of them may be only on its way.
      await expect
        .poll(async () => {
          const rows = ann.client
            .from("chat_messages")
            .select()
            .match({ conversation_id: id, content_type: "text" });
          return (await rows.order("created_at")).data?.map(({ content }) => content);
        })
        .toEqual(lines(count));
    }
  }

  await test.step("a reply that is lost on the way is no failure", async () => {
    await send(benPage, "Line 1");
    await expectLines(1);
    await loseNextReply(annPage);
    await send(annPage, "Line 2");
    await expectLines(2);
  });

  await test.step("the backend dies between storing a text and saying so", async () => {
    await loseNextReply(annPage, host.kill);
    await failToSend(annPage, "Line 3");
    await failToSend(benPage, "Line 4");

    await host.restart();
    await expectLines(4);
  });

  await test.step("one browser is offline while the other writes on", async () => {
    await benLine.setOnline(false);
    await failToSend(benPage, "Line 7");
    await send(annPage, "Line 5");
    await send(annPage, "Line 6");
    await expectLines(6, [annPage]);
    await expect(message(benPage, /^Line \d+$/)).toHaveText([...lines(4), "Line 7"]);
    const newcomer = { conversation_id: id, user_id: demoUsers.sofia.id };
    expect((await callFunction(ann.client, "chat-member-add", newcomer)).status).toBe(200);

    await benLine.setOnline(true);
    await expectLines(7);
    await expect(benPage.getByText("3 members")).toBeVisible();
    await send(annPage, "Line 8");
    await expectLines(8);
  });

  for (const screen of screens) expect(await screen?.evaluate((list) => list.isConnected)).toBe(true);
  for (const page of pages) await expect(composer(page)).toBeEmpty();
});
