import { RotateCw } from "lucide-react";
import { useState } from "react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { PersonCard } from "@/core/personCard/PersonCard";
import { Button } from "@/ui/actions/Button";
import { ScrollingLog } from "@/ui/content/ScrollingLog";
import { type LiveComment, useComments } from "./useComments";

const SHOWN_COMMENTS = 20;

const nameOf = ({ display_name }: LiveComment) => display_name || "用户";

interface CommentStreamProps {
  roomId: string;
  /** Set on the host's own page, where a press on an author leads to the way to block them. */
  hostId: string | null;
}

export function CommentStream({ roomId, hostId }: CommentStreamProps) {
  const { comments, isError, refetch } = useComments(roomId);
  const [chosen, setChosen] = useState<LiveComment | null>(null);

  function authorOf(comment: LiveComment) {
    const look = "mr-1.5 font-medium text-accent";
    if (!hostId || comment.user_id === hostId) return <span className={look}>{nameOf(comment)}</span>;
    return (
      <button type="button" className={`touch-target relative ${look}`} onClick={() => setChosen(comment)}>
        {nameOf(comment)}
      </button>
    );
  }

  return (
    <ScrollingLog
      label="评论"
      revision={comments.at(-1)?.id ?? ""}
      className="scrollbar-none max-h-[40dvh] min-w-0 max-w-sm items-start gap-1.5"
    >
      {comments.slice(-SHOWN_COMMENTS).map((comment) => (
        <p
          key={comment.id}
          className="flex max-w-full animate-rise gap-2 rounded-2xl bg-canvas/75 py-1 pr-3 pl-1 text-sm"
        >
          <UserAvatar src={comment.avatar_url} name={comment.display_name || "U"} size="xs" />
          <span className="wrap-anywhere min-w-0 self-center">
            {authorOf(comment)}
            <bdi>{comment.content}</bdi>
          </span>
        </p>
      ))}
      {isError && (
        <Button variant="danger-soft" size="sm" icon={RotateCw} onClick={() => refetch()}>
          评论加载失败，点击重试
        </Button>
      )}
      {chosen?.user_id && (
        <PersonCard
          name={nameOf(chosen)}
          picture={<UserAvatar size="2xl" src={chosen.avatar_url} name={nameOf(chosen)} />}
          target={{ targetUserId: chosen.user_id }}
          onClose={() => setChosen(null)}
        />
      )}
    </ScrollingLog>
  );
}
