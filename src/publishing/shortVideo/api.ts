import { type NewRow, supabase } from "@/core/backend/client";
import { failureCode, UNIQUE_VIOLATION } from "@/core/backend/failureCode";
import { unwrap } from "@/core/backend/outcome";
import { unguessableName, uploadPublicFile } from "@/core/backend/storage";

function extensionOf(type: string) {
  if (type.includes("mp4")) return "mp4";
  return type.includes("quicktime") ? "mov" : "webm";
}

export function uploadShortVideo(userId: string, video: Blob) {
  const name = `${unguessableName()}.${extensionOf(video.type)}`;
  const file = new File([video], name, { type: video.type.split(";")[0] || "video/webm" });
  return unwrap(uploadPublicFile("short-videos", `${userId}/${name}`, file));
}

/** What waits for a week without being published is removed. */
export async function isStillStored(address: string) {
  return (await fetch(address, { method: "HEAD", cache: "no-store" })).ok;
}

export async function insertPublishTask(task: NewRow<"video_publish_tasks">) {
  return (await unwrap(supabase.from("video_publish_tasks").insert(task).select("id").single())).id;
}

/** Gives the failure, if there was one. Perhaps only the reply was lost, which a second try finds out. */
export async function insertOutput(output: NewRow<"video_publish_outputs">) {
  const insert = async () => (await supabase.from("video_publish_outputs").insert(output)).error;
  const error = await insert();
  const outcome = failureCode(error) === "NETWORK_ERROR" ? await insert() : error;
  return outcome?.code === UNIQUE_VIOLATION ? null : outcome;
}
