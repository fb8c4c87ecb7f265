/*
 * Fills the app with demo posts, each with its picture or clip in storage and its likes and
 * comments in the database. Media for the whole list is drawn and uploaded first, all at once, and
 * kept by position in the list. The rows are then inserted one after another, so a failed upload
 * stops the seed before it has written a post. Age and view count are worked out from the
 * position, which keeps the feed in the order of the list.
 */
import { readFile } from "node:fs/promises";
import { renderAsync } from "@resvg/resvg-js";
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

/**
 * Taken from the keys of the demo users, so an unknown author, liker or commenter fails the type
 * check rather than the insert.
 */
type Person = keyof typeof demoUsers;

interface DemoPost {
  by: Person;
  type: "moment" | "video" | "article" | "product" | "news";
  title?: string;
  text: string;
  /** One of the app's sample pictures. A video's clip drifts over it. */
  picture: string;
  likedBy?: Person[];
  /**
   * Each pair is the commenter, then the words.
   */
  comments?: [Person, string][];
}

/** Newest first. */
const POSTS: DemoPost[] = [
  {
    by: "wei",
    type: "moment",
    picture: "mist",
    title: "黄山云海",
    text: "早上五点爬上黄山，云海刚好漫过山腰。值了。",
    likedBy: ["alice", "sofia", "kenji"],
    comments: [
      ["alice", "Worth every step!"],
      ["kenji", "いつか行ってみたい。"],
    ],
  },
  {
    by: "alice",
    type: "moment",
    picture: "dusk",
    title: "Dusk from the ridge",
    text: "Closed the laptop early and caught this from the ridge.",
    likedBy: ["wei", "owner"],
    comments: [["sofia", "¡Qué colores!"]],
  },
  {
    by: "kenji",
    type: "video",
    picture: "city",
    title: "東京の夜",
    text: "終電前の十分間、屋上から。",
    likedBy: ["alice", "wei"],
  },
  {
    by: "sofia",
    type: "moment",
    picture: "dunes",
    title: "Sonora",
    text: "Tres días en el desierto de Sonora, sin señal y sin prisa.",
    likedBy: ["alice"],
  },
  {
    by: "alice",
    type: "video",
    picture: "aurora",
    title: "Northern lights",
    text: "Four cold nights of waiting, and then this.",
    likedBy: ["sofia"],
  },
  {
    by: "alice",
    type: "article",
    picture: "lavender",
    title: "A month of working across five languages",
    text: "What I stopped apologising for once calls translated themselves.",
    likedBy: ["wei", "kenji"],
  },
  {
    by: "wei",
    type: "article",
    picture: "tea",
    title: "一把紫砂壶的二十道工序",
    text: "从一块泥到第一泡茶，我跟着师傅记了整整一个月。",
    likedBy: ["owner"],
  },
  {
    by: "sofia",
    type: "product",
    picture: "tote",
    title: "Bolsa estampada a mano",
    text: "Lona gruesa, tirada de veinte piezas.",
  },
  {
    by: "owner",
    type: "news",
    picture: "orbit",
    title: "Every post now has a share card",
    text: "Save it as a picture: its QR code leads to the post and carries your number.",
  },
  {
    by: "kenji",
    type: "news",
    picture: "tide",
    title: "湘南で夜光虫が見ごろに",
    text: "今週末まで、波打ち際が青く光るそうです。",
  },
];

const CLIP_SECONDS = 3;
const MINUTES_APART = 95;

/**
 * The keys of the returned object are column names, because the caller spreads it straight into
 * the row for `posts`.
 */
async function storeMedia({ admin, ports }: SeedContext, { by, type, picture: name }: DemoPost) {
  const bucket = admin.storage.from("published-media");
  async function store(ending: string, file: Blob) {
    // The author's id and the picture's name make up the path, so two posts by one author with the
    // same picture would share a file. With `upsert`, a second run replaces the files instead of
    // failing on them.
    const path = `${demoUsers[by].id}/demo/${name}.${ending}`;
    const { error } = await bucket.upload(path, file, { upsert: true });
    if (error) throw error;
    return bucket.getPublicUrl(path).data.publicUrl;
  }

  // Resolved from this module, so the seed can be started from any working directory.
  const drawing = await readFile(new URL(`../../public/samples/${name}.svg`, import.meta.url), "utf8");
  // Without system fonts the result does not depend on what is installed on the machine.
  const png = (await renderAsync(drawing, { font: { loadSystemFonts: false } })).asPng();
  const picture = new Blob([new Uint8Array(png)], { type: "image/png" });
  const thumbnail_url = await store("png", picture);
  // For everything but a video, the full media and the thumbnail are the same file.
  if (type !== "video") return { thumbnail_url, media_url: thumbnail_url };
  const clip = await ports.media.makeClip({ ratio: "9:16", seconds: CLIP_SECONDS, picture });
  return { thumbnail_url, media_url: await store("mp4", clip) };
}

export async function seedPosts(context: SeedContext) {
  const { sql } = context;
  // `Promise.all` keeps the order of its input, so `media[index]` below belongs to the post at
  // that index.
  const media = await Promise.all(POSTS.map((post) => storeMedia(context, post)));

  // A missing title becomes null here, since the SQL client refuses undefined values.
  for (const [index, { by, type, title = null, text, likedBy = [], comments = [] }] of POSTS.entries()) {
    const id = crypto.randomUUID();
    // The first post is 0.2 × 95 = 19 minutes old and the second 1.2 × 95 = 114. With three likes
    // the first gets 24 + 3 × 57 + 0 = 195 views, and with two the second gets 24 + 2 × 57 + 1 =
    // 139.
    await sql`insert into posts ${sql({
      id,
      user_id: demoUsers[by].id,
      type,
      title,
      description: text,
      original_language: demoUsers[by].language,
      view_count: 24 + likedBy.length * 57 + index,
      created_at: new Date(Date.now() - (index + 0.2) * MINUTES_APART * 60_000),
      ...media[index],
    })}`;
    for (const person of likedBy) {
      await sql`insert into post_likes (post_id, user_id) values (${id}, ${demoUsers[person].id})`;
    }
    for (const [person, content] of comments) {
      await sql`insert into post_comments (post_id, user_id, content) values (${id}, ${demoUsers[person].id}, ${content})`;
    }
  }
}
