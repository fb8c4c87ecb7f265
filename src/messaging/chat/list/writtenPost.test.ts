import { expect, test } from "vitest";
import type { ChatMessage } from "@/core/chat/messages";
import { writtenPost } from "./writtenPost";

const row = (
  id: string,
  content_type: ChatMessage["content_type"],
  metadata: ChatMessage["metadata"] = null,
) => ({ id, content_type, metadata, created_at: "2026-01-01T10:00Z" }) as ChatMessage;
const asks = (writes: string) => row("asks", "ai", { writes });
const topic = row("topic", "text");
const answer = row("answer", "ai");
const notice = row("notice", "ai", { is_notice: true });

test.each([
  ...["发布吧", "好的，发布", "可以了，发吧", "发布到博客", "把这篇文章发到我的博客上", "分享给大家吧"],
  ...[
    "post it",
    "Publish it, please!",
    "OK, post it now",
    "Looks good, publish it to my blog",
    "Share it with all my friends",
  ],
])("'%s' means the text above, and not My AI's answer to it", (content) => {
  const wish = { ...row("wish", "text"), content };
  expect(writtenPost([asks("blog"), topic, answer, wish, row("excuse", "ai")])?.id).toBe("answer");
});

test.each([
  ["a blog post is written", [asks("blog"), topic, answer], undefined, "article"],
  ["it is written once more", [asks("news"), topic, answer, topic, answer], undefined, "news"],
  ["a notice has come since", [asks("blog"), topic, answer, notice], undefined, "article"],
  ["only a notice has come", [asks("blog"), topic, notice], undefined, undefined],
  ["a task of that kind is open", [row("wish", "intent"), answer, topic, answer], "moments", "moment"],
  ["My AI has only asked", [topic, answer, asks("blog")], undefined, undefined],
  ["it has asked after a text that it never answered", [topic, asks("blog")], undefined, undefined],
  [
    "something else was asked for since",
    [asks("blog"), topic, row("wish", "intent"), topic, answer],
    undefined,
    undefined,
  ],
  ["a film is being made", [topic, answer], "microfilm", undefined],
  [
    "they have long talked of other things",
    [{ ...asks("blog"), created_at: "2026-01-01T08:00Z" }, topic, answer],
    undefined,
    undefined,
  ],
  ["they only talk", [topic, answer], undefined, undefined],
])("when %s, the newest text goes to the right feed", (_, messages, task, destination) => {
  expect(writtenPost(messages, task)?.destination).toBe(destination);
});
