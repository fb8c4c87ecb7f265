import { Hono } from "hono";
import { html } from "hono/html";
import type { Sql } from "postgres";
import { z } from "zod";
import { APP_ACCOUNT, MESSENGER_PLATFORMS } from "../../../supabase/functions/_shared/ports/messenger.ts";
import { linkMessenger } from "../../../supabase/seed/messaging/chatCards.ts";
import { deliver, sentReplies, UNREACHABLE_CONTACT } from "../messenger.ts";
import type { StandInPage } from "./page.ts";

const PAGE = "/outbox/messengers";

const filled = z.string().trim().min(1);
const platform = z.enum(MESSENGER_PLATFORMS);
const linkForm = z.object({ user: z.guid(), platform });
const messageForm = z.object({
  platform,
  account: filled,
  contact: filled,
  text: filled,
  id: filled.optional(),
});

const people = (sql: Sql) => sql<{ id: string; name: string }[]>`
  select id, coalesce(email, phone, id::text) as name from auth.users
  where id in (select user_id from users) order by created_at desc limit 50`;

const linkedAccounts = (sql: Sql) => sql<{ name: string; platform: string; account: string }[]>`
  select coalesce(u.email, u.phone, u.id::text) as name, a.platform, a.external_id as account
  from user_external_accounts a join auth.users u on u.id = a.user_id
  where a.verified and a.platform <> 'gmail'
  order by a.created_at desc limit 20`;

async function content(sql: Sql) {
  const accounts = (await linkedAccounts(sql)).map(
    ({ name, platform, account }) => html`<form class="card" method="post" action="${PAGE}/message">
      <h2>To ${name} on ${platform}</h2>
      <input type="hidden" name="platform" value="${platform}" />
      <input type="hidden" name="account" value="${account}" />
      <input name="contact" required aria-label="The contact's id" value="contact-7f3a" />
      <div class="row">
        <input name="text" required autocomplete="off" aria-label="The contact's message" placeholder="A message" />
        <button>Deliver</button>
      </div>
    </form>`,
  );
  const replies = (await sentReplies(sql)).map(
    ({ platform, contact, text }) => html`<article class="card">
      <p class="muted">To ${contact} on ${platform}</p>
      <p class="text">${text}</p>
    </article>`,
  );
  return html`
    <p class="muted">
      Link a user's account on a messenger, then write to it as one of their contacts. The contact
      “${UNREACHABLE_CONTACT}” refuses every reply.
    </p>
    <form class="card" method="post" action="${PAGE}/link">
      <h2>Link an account</h2>
      <div class="row">
        <select name="user" aria-label="User">
          ${(await people(sql)).map(({ id, name }) => html`<option value="${id}">${name}</option>`)}
        </select>
        <select name="platform" aria-label="Messenger">
          ${MESSENGER_PLATFORMS.map((name) => html`<option>${name}</option>`)}
        </select>
        <button>Link</button>
      </div>
    </form>
    <form class="card" method="post" action="${PAGE}/message" aria-label="Send a binding code">
      <h2>Send a binding code</h2>
      <input type="hidden" name="account" value="${APP_ACCOUNT}" />
      <div class="row">
        <select name="platform" aria-label="Send on">
          ${MESSENGER_PLATFORMS.map((name) => html`<option>${name}</option>`)}
        </select>
        <input name="contact" required aria-label="The sender" placeholder="Your id, or your WhatsApp number" />
      </div>
      <div class="row">
        <input name="text" required autocomplete="off" aria-label="The code" placeholder="The code that the app shows" />
        <button>Send</button>
      </div>
    </form>
    ${accounts}
    ${replies.length > 0 && html`<h2>Replies sent</h2>`}
    ${replies}
  `;
}

export const messengersPage: StandInPage = {
  title: "Messengers",
  path: "/messengers",
  routes: ({ sql, url }, frame) =>
    new Hono()
      .get("/", async (c) => c.html(frame(html`${await content(sql)}`)))
      .post("/link", async (c) => {
        const link = linkForm.safeParse(await c.req.parseBody());
        if (!link.success) return c.text(z.prettifyError(link.error), 400);
        await linkMessenger(sql, link.data.user, link.data.platform);
        return c.redirect(PAGE, 303);
      })
      .post("/message", async (c) => {
        const message = messageForm.safeParse(await c.req.parseBody());
        if (!message.success) return c.text(z.prettifyError(message.error), 400);
        await deliver(url, message.data);
        return c.redirect(PAGE, 303);
      }),
};
