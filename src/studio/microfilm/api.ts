/*
 * Stores a film order as a row of microfilm_projects and reads it back with its shots. insertFilm
 * writes the row as "planning"; filmQuery hands readFilm to projectQuery, which reads again every
 * five seconds until the status is "done" or "failed", and hurries the orchestrator on while the
 * status is one of those in madeIn. Film is derived from what readFilm returns, so a change in the
 * schemas here reaches whoever uses that type.
 */
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { optionalText } from "@/platform/text/optionalText";
import { projectQuery } from "../projects/api";
import type { ChatTask } from "../tasks/chatTask";
import type { FilmDraft } from "./useFilmDraft";

const POLL_INTERVAL_MS = 5000;
const SHORTEST_FULL_STORY = 50;

/** Stores the story as a project, which the server makes once the task is "generating". Gives its id. */
export async function insertFilm(
  task: ChatTask,
  { input, duration: target_duration, aspect: aspect_ratio }: FilmDraft,
) {
  const input_text = input.trim();
  // Measured after trimming: 49 characters make "one_sentence", 50 make "full_story".
  const input_type = input_text.length < SHORTEST_FULL_STORY ? "one_sentence" : "full_story";
  const project = {
    input_type,
    input_text,
    target_duration,
    aspect_ratio,
    user_id: task.user_id,
    task_id: task.id,
    status: "planning",
  };
  return (await unwrap(supabase.from("microfilm_projects").insert(project).select("id").single())).id;
}

/**
 * Story or music data that is missing or malformed becomes {}, and the film still loads. Shots
 * have no such fallback: one that does not fit shotSchema fails the whole read.
 */
const detailsSchema = z.object({
  story_data: z.catch(z.object({ title: optionalText, logline: optionalText }), {}),
  music_selection: z.catch(z.object({ attribution: optionalText }), {}),
});
const shotSchema = z.object({
  shot_index: z.number(),
  status: z.string(),
  shot_data: z.object({ scene: optionalText }),
});

async function readFilm(id: string) {
  const { microfilm_shots, ...project } = await unwrap(
    supabase
      .from("microfilm_projects")
      .select("*, microfilm_shots(shot_index, shot_data, status)")
      .eq("id", id)
      .order("shot_index", { referencedTable: "microfilm_shots" })
      .single(),
  );
  // The parsed details come after the spread, so that they replace the raw columns of the same
  // names.
  return { ...project, ...detailsSchema.parse(project), shots: z.array(shotSchema).parse(microfilm_shots) };
}

export type Film = Awaited<ReturnType<typeof readFilm>>;

export const filmQuery = (id: string) =>
  projectQuery({
    id,
    read: readFilm,
    orchestrator: "microfilm-orchestrator",
    madeIn: ["planning", "generating", "assembling"],
    pollMs: POLL_INTERVAL_MS,
  });
