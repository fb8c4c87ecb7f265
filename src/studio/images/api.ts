import { queryOptions, skipToken } from "@tanstack/react-query";
import { type NewRow, type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { hurryProject } from "../tasks/api";

const IMAGE_POLL_INTERVAL_MS = 4000;

export type ImageProject = Row<"image_projects">;

export const isSettled = (project?: { status: string } | null) =>
  project?.status === "done" || project?.status === "failed";

/** Each read of an unfinished project also hurries the server on. */
async function followProject(id: string) {
  const project = await unwrap(supabase.from("image_projects").select().eq("id", id).single());
  if (!isSettled(project)) void hurryProject("image-orchestrator", id);
  return project;
}

export const imageProjectQuery = (id: string | null) =>
  queryOptions({
    queryKey: ["image-project", id],
    queryFn: id ? () => followProject(id) : skipToken,
    refetchInterval: ({ state }) => !isSettled(state.data) && IMAGE_POLL_INTERVAL_MS,
    refetchIntervalInBackground: true,
  });

export const insertImageProject = (project: NewRow<"image_projects">) =>
  unwrap(supabase.from("image_projects").insert(project).select().single());
