import { afterEach, expect, test, vi } from "vitest";
import type { SocialPost } from "../ports/socialPosting.ts";
import { ayrshareAdapters } from "./ayrshare.ts";

const port = ayrshareAdapters({ AYRSHARE_API_KEY: "key" })?.socialPosting;
const post: SocialPost = {
  mediaUrl: "https://files.example/a.mp4",
  isVideo: true,
  caption: "Sunrise\n\nby My AI",
  platforms: ["youtube", "tiktok"],
};

function serviceAnswers(status: number, body: object) {
  const fetched = vi.fn<typeof fetch>(async () => Response.json(body, { status }));
  vi.stubGlobal("fetch", fetched);
  return fetched;
}
afterEach(() => vi.unstubAllGlobals());

test("a post that one platform refuses is told apart by platform", async () => {
  const fetched = serviceAnswers(400, {
    status: "error",
    id: "pub1",
    postIds: [{ status: "success", platform: "youtube", id: "yt1" }],
    errors: [{ platform: "tiktok", message: "TikTok is not linked." }],
  });
  expect(await port?.post(post)).toEqual({
    serviceId: "pub1",
    postIds: [{ platform: "youtube", postId: "yt1" }],
    failed: [{ platform: "tiktok", error: "TikTok is not linked." }],
  });
  const [address, request] = fetched.mock.calls[0] ?? [];
  expect(address).toBe("https://api.ayrshare.com/api/post");
  expect(JSON.parse(String(request?.body))).toMatchObject({
    mediaUrls: [post.mediaUrl],
    youTubeOptions: { title: "Sunrise" },
  });
});

test("an earlier post is known by its words and its file", async () => {
  const published = { postIds: [{ status: "success", platform: "youtube", id: "yt1" }] };
  const fetched = serviceAnswers(200, [
    { post: post.caption, mediaUrls: ["https://files.example/other.mp4"], ...published },
    { post: post.caption, mediaUrls: [post.mediaUrl], ...published },
  ]);
  expect(await port?.findPost(post)).toMatchObject({ postIds: [{ platform: "youtube", postId: "yt1" }] });
  expect(fetched.mock.calls[0]?.[0]).toBe("https://api.ayrshare.com/api/history?lastDays=7");
  expect(await port?.findPost({ ...post, caption: "Another" })).toBeNull();
});

test("a post that the service is still sending out is neither refused nor to be sent again", async () => {
  using _quiet = vi.spyOn(console, "error").mockImplementation(() => {});
  serviceAnswers(200, [{ id: "pub1", status: "pending", post: post.caption, mediaUrls: [post.mediaUrl] }]);
  await expect(port?.findPost(post)).rejects.toMatchObject({ code: "UPSTREAM_ERROR" });
});

test("X is posted to with the keys of the operator's app, and without them only the other platforms", async () => {
  const request: SocialPost = { ...post, platforms: ["youtube", "twitter"] };
  const fetched = serviceAnswers(200, { postIds: [{ status: "success", platform: "youtube", id: "yt1" }] });
  const platformsAsked = () => JSON.parse(String(fetched.mock.lastCall?.[1]?.body)).platforms;
  expect((await port?.post(request))?.failed).toMatchObject([{ platform: "twitter" }]);
  expect(platformsAsked()).toEqual(["youtube"]);

  const keys = { AYRSHARE_X_API_KEY: "x-key", AYRSHARE_X_API_SECRET: "x-secret" };
  await ayrshareAdapters({ AYRSHARE_API_KEY: "key", ...keys })?.socialPosting.post(request);
  expect(platformsAsked()).toEqual(["youtube", "twitter"]);
  expect(fetched.mock.lastCall?.[1]?.headers).toMatchObject({ "x-twitter-oauth1-api-key": "x-key" });
});

test("a post is taken back by the service's own id", async () => {
  const fetched = serviceAnswers(200, { status: "success" });
  await port?.delete("pub1");
  expect(fetched.mock.calls[0]).toMatchObject([
    "https://api.ayrshare.com/api/post",
    { method: "DELETE", body: '{"id":"pub1"}' },
  ]);
});

test("a free plan's refusal asks for an upgrade", async () => {
  serviceAnswers(403, { status: "error", code: 169, message: "Videos require a Premium or Business Plan." });
  await expect(port?.post(post)).rejects.toMatchObject({ code: "plan_upgrade_required" });
});

test("figures are found under a platform's own names", async () => {
  serviceAnswers(200, { twitter: { analytics: { publicMetrics: { impressionCount: 90, likeCount: 7 } } } });
  expect(await port?.figures({ platform: "twitter", postId: "1" })).toEqual({ views: 90, likes: 7 });
});

test("a post that its platform has not named yet is known, and followed, by the service's own id", async () => {
  const postIds = [{ status: "success", platform: "tiktok", id: "pending" }];
  serviceAnswers(200, { status: "success", id: "pub1", postIds });
  const [posted] = (await port?.post(post))?.postIds ?? [];
  expect(posted).toEqual({ platform: "tiktok", postId: "ayrshare:pub1" });

  const fetched = serviceAnswers(200, { tiktok: { analytics: { viewsCount: 5 } } });
  expect(posted && (await port?.figures(posted))).toEqual({ views: 5, likes: 0 });
  expect(JSON.parse(String(fetched.mock.calls[0]?.[1]?.body))).toEqual({ id: "pub1", platforms: ["tiktok"] });
});
