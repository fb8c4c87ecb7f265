/*
 * Starts a video task, asks for its state until it is finished or time runs out, then downloads
 * the first video. Each request to the API signs its own short-lived token and returns the checked
 * task, whose id and status steer the next step.
 */
import { SignJWT } from "jose";
import { z } from "zod";
import type { VideoGenerationPort } from "../ports/videoGeneration.ts";
import type { Settings } from "../settings.ts";
import { vendorFetch } from "./vendorFetch.ts";

const API = "https://api-singapore.klingai.com/v1/videos/text2video";
const POLL_MS = 5000;
/** Within the 400 seconds that a hosted function may run. */
const GIVE_UP_MS = 360_000;

const taskReply = z.object({
  data: z.object({
    task_id: z.string(),
    task_status: z.string(),
    task_status_msg: z.string().nullish(),
    task_result: z.object({ videos: z.array(z.object({ url: z.url() })).nullish() }).nullish(),
  }),
});

/** Text to video through Kling's API. */
export function klingAdapters({ KLING_ACCESS_KEY, KLING_SECRET_KEY }: Settings) {
  if (!KLING_ACCESS_KEY || !KLING_SECRET_KEY) return null;

  const requestTask = async (path: string, init?: RequestInit) => {
    // Signed anew for each request, because polling may last six minutes and a token only five.
    // The start lies five seconds back in case the two clocks differ a little.
    const token = await new SignJWT()
      .setProtectedHeader({ alg: "HS256", typ: "JWT" })
      .setIssuer(KLING_ACCESS_KEY)
      .setNotBefore("5 seconds ago")
      .setExpirationTime("5 minutes")
      .sign(new TextEncoder().encode(KLING_SECRET_KEY));
    const headers = { authorization: `Bearer ${token}`, "content-type": "application/json" };
    const response = await vendorFetch("video", `${API}${path}`, { ...init, headers });
    return taskReply.parse(await response.json()).data;
  };

  const videoGeneration: VideoGenerationPort = {
    async generate({ prompt }) {
      const deadline = Date.now() + GIVE_UP_MS;
      const body = JSON.stringify({ prompt, duration: "5", aspect_ratio: "1:1" });
      let task = await requestTask("", { method: "POST", body });
      // Any other status ends the wait. The deadline is checked before each pause, so the last
      // round can end a little after it.
      while (["submitted", "processing"].includes(task.task_status) && Date.now() < deadline) {
        await new Promise((resolve) => setTimeout(resolve, POLL_MS));
        task = await requestTask(`/${encodeURIComponent(task.task_id)}`);
      }
      const url = task.task_result?.videos?.[0]?.url;
      // A task that failed and one that ran out of time both end here, the latter still with
      // "submitted" or "processing" in the message.
      if (!url) throw new Error(`No video: ${task.task_status} ${task.task_status_msg ?? ""}`);
      const file = await vendorFetch("video", url, {});
      return { video: new Blob([await file.arrayBuffer()], { type: "video/mp4" }) };
    },
  };
  return { videoGeneration };
}
