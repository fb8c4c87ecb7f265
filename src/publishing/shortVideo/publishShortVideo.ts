import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { performDeed } from "@/core/deeds/performDeed";
import { pickText } from "@/core/language/text";
import { copyText } from "@/platform/clipboard";
import { downloadFromAddress } from "@/platform/download";
import { shareBySystem } from "@/platform/systemShare";
import { downloadAddress } from "@/posts/media/downloadAddress";
import { extensionFromUrl } from "@/posts/media/persistPublishMedia";
import { MORE_PLATFORMS, type PlatformId } from "@/posts/outside/platforms";
import { outsidePost } from "../outside/api";
import { inviteLink } from "../outside/referralLinks";
import { refusals } from "../outside/texts";
import { insertOutput, insertPublishTask } from "./api";
import { buildCoverWithQR } from "./qrCover";
import { MANUAL_SHARE_TARGETS, ONE_TAP_SHARE_TARGETS, type ShareTarget } from "./targets";
import { texts } from "./texts";

export interface Choices {
  languages: string[];
  targets: string[];
  include_qr_ending: boolean;
  include_qr_cover: boolean;
  include_invite_link: boolean;
}

interface ShortVideo {
  userId: string;
  zumiNumber: string;
  videoUrl: string;
  title: string;
  description: string;
}

const LONG_OFFER_MS = 20_000;

/** The app itself. */
const OWN_TARGET = "zumi";
const TARGETS = [...ONE_TAP_SHARE_TARGETS, ...MANUAL_SHARE_TARGETS];
const isPostedByService = (target: string): target is PlatformId =>
  MORE_PLATFORMS.some(({ id }) => id === target);

/** On the others, the user does the last step in the platform's own app. */
export const isPublishedByUs = (target: string) => target === OWN_TARGET || isPostedByService(target);

/** The reason for each platform that did not take the video. */
async function postByService(platforms: PlatformId[], { videoUrl }: ShortVideo, caption: string) {
  if (platforms.length === 0) return [];
  const failed = await performDeed(outsidePost(videoUrl), { media: videoUrl, caption, platforms }).then(
    (outcome) => outcome.failed,
    (error) => platforms.map((platform) => ({ platform, error: explainFailure(error, refusals) })),
  );
  if (failed.length < platforms.length)
    toast.success(pickText(texts.publishedGlobally(platforms.length - failed.length)));
  if (failed[0]) toast.error(pickText(texts.globalFailed(failed[0].error)));
  return failed;
}

/** Whether the user goes through with it is theirs to decide. */
async function offerSystemShare(name: string, caption: string, link: string) {
  const share = () => shareBySystem({ title: "Zumi Chat", text: caption, url: link });
  // The service may have taken so long that the tap is forgotten, and the browser then opens nothing without a new one.
  if ("share" in navigator && (await share()) === "failed") {
    toast(pickText(texts.readyFor(name)), {
      duration: LONG_OFFER_MS,
      action: { label: pickText(texts.share), onClick: share },
    });
  }
}

/** For the platforms that its user posts it to by hand. */
export function saveVideo(address: string) {
  const name = `zumichat-video.${extensionFromUrl(address) ?? "mp4"}`;
  downloadFromAddress(downloadAddress(address, name), name);
}

export const offerToSave = (text: string, address: string) =>
  toast(text, {
    duration: LONG_OFFER_MS,
    action: { label: pickText(texts.saveVideo), onClick: () => saveVideo(address) },
  });

/** The reason, if it could not be done. */
async function serveOnDevice(
  { type, name }: ShareTarget,
  { videoUrl }: ShortVideo,
  caption: string,
  link: string,
) {
  if (type === "web_share") await offerSystemShare(name, caption, link);
  if (type !== "clipboard") return undefined;
  if (!(await copyText(caption))) return pickText(texts.copyFailed);
  offerToSave(pickText(texts.copiedFor(name)), videoUrl);
  return undefined;
}

/** Serves every target and records its outcome. Gives the targets that failed. */
export async function publishShortVideo(video: ShortVideo, choices: Choices): Promise<string[]> {
  const link = inviteLink(video.zumiNumber);
  const caption =
    (video.description || video.title || pickText(texts.defaultCaption)) +
    (choices.include_invite_link ? `\n\n📱 Zumi Chat: ${link}` : "");
  const task_id = await insertPublishTask({
    ...choices,
    user_id: video.userId,
    source_video_url: video.videoUrl,
    title: video.title || null,
    status: "publishing",
  });
  const cover_url = choices.include_qr_cover ? buildCoverWithQR(link, pickText(texts.scanToJoin)) : null;
  const failedTargets: string[] = [];

  async function record(target: string, status: "published" | "queued", reason?: string) {
    const outcome = reason
      ? { status: "failed", error: reason.slice(0, 1000) }
      : { status, cover_url, description: caption };
    const error = await insertOutput({
      task_id,
      language: choices.languages[0] ?? "",
      target,
      ...outcome,
    });
    // In the app itself it is this row that publishes the video.
    const isUnpublished = error && target === OWN_TARGET;
    if (isUnpublished) toast.error(explainFailure(error));
    if (reason || isUnpublished) failedTargets.push(target);
  }

  // First, since whatever else is published can be taken back with this post, also if the page closes before the end.
  if (choices.targets.includes(OWN_TARGET)) await record(OWN_TARGET, "queued");
  const platforms = choices.targets.filter(isPostedByService);
  const refused = await postByService(platforms, video, caption);
  for (const id of platforms)
    await record(id, "published", refused.find(({ platform }) => platform === id)?.error);
  for (const id of choices.targets.filter((target) => !isPublishedByUs(target))) {
    const target = TARGETS.find((each) => each.id === id);
    if (target) await record(id, "queued", await serveOnDevice(target, video, caption, link));
  }
  return failedTargets;
}
