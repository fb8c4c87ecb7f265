import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import type { LiveRoomRecord } from "@/core/live/liveRoom";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { postComment } from "./api";

export function CommentField({ room, userId }: { room: LiveRoomRecord; userId: string | null }) {
  const askToSignIn = useAskToSignIn();
  const [text, setText] = useState("");
  const post = useMutation({
    mutationFn: ({ authorId, content }: { authorId: string; content: string }) =>
      postComment(room, authorId, content),
    onError(error, { content }) {
      toast.error("评论发送失败", { description: explainFailure(error) });
      setText((typedSince) => (typedSince ? `${content} ${typedSince}` : content));
    },
  });

  function send() {
    const content = text.trim();
    if (!content) return;
    if (!userId) return askToSignIn("请先登录");
    setText("");
    post.mutate({ authorId: userId, content });
  }

  return (
    <Form onSubmit={send} className="mr-auto max-w-sm flex-[1_6rem]">
      <Input
        aria-label="发表评论"
        placeholder="说点什么…"
        enterKeyHint="send"
        maxLength={LONGEST.live_comments.content}
        value={text}
        onChange={(event) => setText(event.target.value)}
        className="rounded-full bg-canvas/75"
      />
    </Form>
  );
}
