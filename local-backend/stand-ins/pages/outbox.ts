import { Hono } from "hono";
import { html } from "hono/html";
import { type SentMessage, sentMessages } from "../sentMessages.ts";
import type { StandInPage } from "./page.ts";

const clock = new Intl.DateTimeFormat("en", { dateStyle: "medium", timeStyle: "medium" });

function messageCard({ port, sentAt, to, subject, text, link, code }: SentMessage) {
  const opener =
    link &&
    /^https?:\/\//.test(link) &&
    html`<a class="button green" href="${link}" target="_blank">Open the link</a>`;
  return html`<article class="card">
    <div class="row muted">
      <span>${port === "mail" ? "Mail" : "Text message"} to <a href="?to=${encodeURIComponent(to)}">${to}</a></span>
      <time datetime="${sentAt.toISOString()}">${clock.format(sentAt)}</time>
    </div>
    ${subject && html`<h2>${subject}</h2>`}
    <p class="text">${text}</p>
    ${(code || opener) && html`<div class="row"><span class="figure">${code}</span>${opener}</div>`}
  </article>`;
}

export const outboxPage: StandInPage = {
  title: "Outbox",
  path: "",
  routes: ({ sql }, frame) =>
    new Hono().get("/", async (c) => {
      const to = c.req.query("to")?.trim();
      const messages = await sentMessages(sql, to);
      const nothing = html`<p class="card muted">Nothing has been sent${to && ` to ${to}`} yet.</p>`;
      return c.html(
        frame(html`
          <form class="row">
            <input name="to" type="search" value="${to}" aria-label="Recipient" placeholder="Address or phone number" />
            <button>Refresh</button>
          </form>
          ${messages.length > 0 ? messages.map(messageCard) : nothing}
        `),
      );
    }),
};
