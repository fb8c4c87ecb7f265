/*
 * Reads and inserts rows of image_projects. The read is wrapped in a project query, which is given
 * the statuses in which a picture is still being made and the polling interval.
 */
import { type NewRow, type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { projectQuery } from "../projects/api";

const IMAGE_POLL_INTERVAL_MS = 4000;

export type ImageProject = Row<"image_projects">;

export const imageProjectQuery = (id: string | null) =>
  projectQuery({
    id,
    // single() turns a missing row into an error instead of an empty result.
    read: (id) => unwrap(supabase.from("image_projects").select().eq("id", id).single()),
    orchestrator: "image-orchestrator",
    madeIn: ["planning", "generating"],
    pollMs: IMAGE_POLL_INTERVAL_MS,
  });

export const insertImageProject = (project: NewRow<"image_projects">) =>
  unwrap(supabase.from("image_projects").insert(project).select().single());
