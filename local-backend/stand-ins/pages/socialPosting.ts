import { Hono } from "hono";
import { html } from "hono/html";
import { SOCIAL_PLATFORMS } from "../../../supabase/functions/_shared/ports/socialPosting.ts";
import { refuseNextPost, socialPosts, WHOLE_CALL } from "../socialPosting.ts";
import type { StandInPage } from "./page.ts";

const nameOf = (refused: string) => (refused === WHOLE_CALL ? "the whole post, as on a free plan" : refused);

export const socialPostingPage: StandInPage = {
  title: "Social posts",
  path: "/social",
  routes: ({ sql }, frame) =>
    new Hono()
      .get("/", async (c) => {
        const waiting = await sql<{ refused: string }[]>`select refused from stand_ins.posting_refusals`;
        const posts = (await socialPosts(sql)).map(
          ({ platforms, caption, mediaUrl, deleted }) => html`<article class="card">
            <div class="row muted">
              <span>${platforms.join(", ")}${deleted && " · taken back"}</span><a href="${mediaUrl}">Open the file</a>
            </div>
            <p class="text">${caption}</p>
          </article>`,
        );
        return c.html(
          frame(html`
            <form class="row" method="post">
              <select name="refused" aria-label="What to refuse">
                <option value="${WHOLE_CALL}">${nameOf(WHOLE_CALL)}</option>
                ${SOCIAL_PLATFORMS.map((platform) => html`<option>${platform}</option>`)}
              </select>
              <button>Refuse once</button>
            </form>
            ${waiting.map(({ refused }) => html`<p class="muted">Will be refused next: ${nameOf(refused)}</p>`)}
            ${posts.length > 0 ? posts : html`<p class="card muted">Nothing has been posted yet.</p>`}
          `),
        );
      })
      .post("/", async (c) => {
        await refuseNextPost(sql, String((await c.req.parseBody()).refused));
        return c.redirect("/outbox/social", 303);
      }),
};
