import { Hono } from "hono";
import { html } from "hono/html";
import type { Sql } from "postgres";
import { z } from "zod";
import { queuePhrase } from "../speech/phraseQueue.ts";
import type { StandInPage } from "./page.ts";

const spokenPhrase = z.object({ user: z.uuid(), text: z.string().trim().min(1) });

/** Whoever listened last comes first. */
const speakers = (sql: Sql) => sql<{ id: string; name: string; waiting: string[] }[]>`
  select u.id, coalesce(u.email, u.phone, u.id::text) as name,
    array(select text from stand_ins.waiting_phrases where user_id = u.id order by id) as waiting
  from auth.users u
  join stand_ins.records r on r.port = 'speechToText' and r.request ->> 'userId' = u.id::text
  group by u.id
  order by max(r.id) desc
  limit 10`;

const spokenTexts = (sql: Sql) => sql<{ text: string }[]>`
  select request ->> 'text' as text from stand_ins.records where port = 'speech' order by id desc limit 10`;

export const speechPage: StandInPage = {
  title: "Speech",
  path: "/speech",
  routes: ({ sql }, frame) =>
    new Hono()
      .get("/", async (c) => {
        const forms = (await speakers(sql)).map(
          ({ id, name, waiting }) => html`<form class="card" method="post">
            <h2>${name}</h2>
            <div class="row">
              <input type="hidden" name="user" value="${id}" />
              <input name="text" required autocomplete="off" aria-label="What ${name} says" placeholder="A phrase" />
              <button>Say it</button>
            </div>
            ${waiting.map((text) => html`<p class="muted">Waiting for the microphone: ${text}</p>`)}
          </form>`,
        );
        const hummed = (await spokenTexts(sql)).map(({ text }) => html`<p class="card text">${text}</p>`);
        return c.html(
          frame(html`
            <p class="muted">
              Start dictation or a call in the app and reload this page, then type what that user says. It is
              recognised as soon as their microphone is heard. Without one, a recording for a voice clone is heard as its
              script.
            </p>
            ${forms}
            ${hummed.length > 0 && html`<h2>Hummed in place of speech</h2>`}
            ${hummed}
          `),
        );
      })
      .post("/", async (c) => {
        const phrase = spokenPhrase.safeParse(await c.req.parseBody());
        if (phrase.success) await queuePhrase(sql, phrase.data.user, phrase.data.text);
        return c.redirect("/outbox/speech", 303);
      }),
};
