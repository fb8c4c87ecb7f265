/*
 * Goes through each pairing of the requested templates and framings, one after another, and has a
 * picture drawn and stored where none is found. With force the lookup is left out and existing
 * pictures are replaced, once the database has accepted the caller's session as an operator's. A
 * failed drawing is listed under generated too, with ok false.
 */
import { z } from "zod";
import { sessionOf } from "../../_shared/caller.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { userFunction } from "../../_shared/serverFunction.ts";
import { BASE_PROMPTS, drawTemplatePicture, FRAMINGS, hasTemplatePicture } from "./templates.ts";

/** Draws the template pictures that are missing. Everyone shares them, so only an operator redraws one. */
export const generateAvatarTemplates = userFunction({
  name: "generate-avatar-templates",
  input: z.object({
    template_ids: z.array(z.enum([...BASE_PROMPTS.keys()])).min(1),
    views: z.array(z.enum(FRAMINGS)).min(1),
    force: z.boolean().default(false),
  }),
  rateLimit: { calls: 100, seconds: 600 },
  async handle({ input, admin, port, sql, request }) {
    if (input.force) await sql`select private.require_operator('*', ${sessionOf(request)})`;

    const generated = [];
    const skipped = [];
    // The sets drop repeats, so anime named twice is drawn once per view even under force.
    for (const template_id of new Set(input.template_ids)) {
      for (const view of new Set(input.views)) {
        if (!input.force && (await hasTemplatePicture(sql, template_id, view))) {
          skipped.push({ template_id, view });
          continue;
        }
        // Caught for each picture, so one failure does not stop those after it.
        try {
          await drawTemplatePicture(admin, port("image"), template_id, view);
          generated.push({ template_id, view, ok: true });
        } catch (failure) {
          console.error("[generate-avatar-templates]", failure);
          const error = failure instanceof Refusal ? failure.message : "The picture could not be stored.";
          generated.push({ template_id, view, ok: false, error });
        }
      }
    }
    return { generated, skipped };
  },
});
