import { Hono } from "hono";
import { html } from "hono/html";
import type { Sql } from "postgres";
import { z } from "zod";
import { allowAccess, deliverMail, sentMails } from "../gmail.ts";
import type { StandInPage } from "./page.ts";

const PAGE = "/outbox/gmail";

const filled = z.string().trim().min(1);
const consentRequest = z.object({ state: filled, returnUrl: z.url({ protocol: /^https?$/ }) });
const consentForm = z.object({ mailbox: z.email().optional() });
const mailForm = z.object({ mailbox: z.email(), from: filled, subject: z.string(), text: filled });

// Deny is a form of its own, and so names no mailbox.
const consent = html`<section class="card">
  <h2>Let Zumi Chat read and send your mail?</h2>
  <p class="muted">A stand-in for Google's consent page: any address will do, and no real mailbox is opened.</p>
  <form method="post" class="row">
    <input name="mailbox" type="email" required aria-label="Gmail address" placeholder="you@gmail.example" />
    <button>Allow</button>
  </form>
  <form method="post"><button class="quiet">Deny</button></form>
</section>`;

async function content(sql: Sql) {
  const mailboxes = await sql<{ mailbox: string }[]>`
    select distinct mailbox from stand_ins.gmail_grants order by mailbox limit 50`;
  const sent = (await sentMails(sql)).map(
    ({ mailbox, to, subject, text }) => html`<article class="card">
      <p class="muted">From ${mailbox} to ${to}</p>
      <h2>${subject}</h2>
      <p class="text">${text}</p>
    </article>`,
  );
  return html`
    <p class="muted">Connect a mailbox in Letterloom, write to it here, then refresh Letterloom.</p>
    <form class="card" method="post" action="${PAGE}/mail">
      <h2>Deliver a mail</h2>
      <select name="mailbox" required aria-label="Mailbox">
        ${mailboxes.map(({ mailbox }) => html`<option>${mailbox}</option>`)}
      </select>
      <input name="from" required aria-label="Sender" value="Maya Chen <maya@studio.example>" />
      <input name="subject" aria-label="Subject" placeholder="Subject" />
      <textarea name="text" required aria-label="Text" placeholder="Text"></textarea>
      <button>Deliver</button>
    </form>
    ${sent.length > 0 && html`<h2>Sent mail</h2>`}
    ${sent}
  `;
}

export const gmailPage: StandInPage = {
  title: "Gmail",
  path: "/gmail",
  routes: ({ sql }, frame) =>
    new Hono()
      .get("/", async (c) => c.html(frame(html`${await content(sql)}`)))
      .get("/consent", (c) => c.html(frame(consent)))
      .post("/consent", async (c) => {
        const form = consentRequest
          .and(consentForm)
          .safeParse({ ...c.req.query(), ...(await c.req.parseBody()) });
        if (!form.success) return c.text(z.prettifyError(form.error), 400);
        const { state, returnUrl, mailbox } = form.data;
        const answer = new URLSearchParams({ state });
        if (mailbox) answer.set("code", await allowAccess(sql, mailbox));
        else answer.set("error", "access_denied");
        return c.redirect(`${returnUrl}?${answer}`, 303);
      })
      .post("/mail", async (c) => {
        const mail = mailForm.safeParse(await c.req.parseBody());
        if (!mail.success) return c.text(z.prettifyError(mail.error), 400);
        await deliverMail(sql, mail.data);
        return c.redirect(PAGE, 303);
      }),
};
