import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { optionalText } from "@/platform/text/optionalText";
import type { ChatTask } from "../tasks/chatTask";
import type { FilmDraft } from "./useFilmDraft";

const POLL_INTERVAL_MS = 5000;
const SHORTEST_FULL_STORY = 50;
const LONGEST_CLIP_SECONDS = 10;

/** Has the story and its shots written, and stores them as a project. Gives its id. */
export async function planFilm(
  task: ChatTask,
  { input, duration: target_duration, aspect: aspect_ratio }: FilmDraft,
) {
  const input_text = input.trim();
  const input_type = input_text.length < SHORTEST_FULL_STORY ? "one_sentence" : "full_story";
  const idea = { input_type, input_text, target_duration } as const;
  const { story } = await unwrap(callApi("generate-story", idea));

  const frame = { story_data: story, target_duration, aspect_ratio };
  const { shotlist } = await unwrap(
    callApi("story-to-shotlist", { ...frame, max_clip_duration: LONGEST_CLIP_SECONDS }),
  );

  const project = {
    ...idea,
    ...frame,
    shotlist,
    user_id: task.user_id,
    task_id: task.id,
    status: "planning",
  };
  return (await unwrap(supabase.from("microfilm_projects").insert(project).select("id").single())).id;
}

const detailsSchema = z.object({
  story_data: z.catch(z.object({ title: optionalText, logline: optionalText }), {}),
  shotlist: z.catch(z.array(z.unknown()), []),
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
  return { ...project, ...detailsSchema.parse(project), shots: z.array(shotSchema).parse(microfilm_shots) };
}

export type Film = Awaited<ReturnType<typeof readFilm>>;

export const isOver = (film?: Film) => film?.status === "done" || film?.status === "failed";

/** Each read of an unfinished film also asks the server for its next step. */
async function advance(id: string) {
  const film = await readFilm(id);
  if (isOver(film)) return film;
  const { error } = await callApi("microfilm-orchestrator", { project_id: id, action: "advance" });
  if (error) console.warn("[studio/microfilm] advancing failed:", error);
  return error ? film : readFilm(id);
}

export const filmQuery = (id: string) =>
  queryOptions({
    queryKey: ["microfilm", id],
    queryFn: () => advance(id),
    refetchInterval: ({ state }) => !isOver(state.data) && POLL_INTERVAL_MS,
    refetchIntervalInBackground: true,
  });
