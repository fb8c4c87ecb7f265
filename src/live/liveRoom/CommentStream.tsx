import { RotateCw } from "lucide-react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { Button } from "@/ui/actions/Button";
import { ScrollingLog } from "@/ui/content/ScrollingLog";
import { useComments } from "./useComments";

const SHOWN_COMMENTS = 20;

export function CommentStream({ roomId }: { roomId: string }) {
  const { comments, isError, refetch } = useComments(roomId);
  return (
    <ScrollingLog
      label="评论"
      revision={comments.at(-1)?.id ?? ""}
      className="scrollbar-none max-h-[40dvh] min-w-0 max-w-sm items-start gap-1.5"
    >
      {comments.slice(-SHOWN_COMMENTS).map(({ id, content, display_name, avatar_url }) => (
        <p
          key={id}
          className="flex max-w-full animate-rise gap-2 rounded-2xl bg-canvas/75 py-1 pr-3 pl-1 text-sm"
        >
          <UserAvatar src={avatar_url} name={display_name || "U"} size="xs" />
          <span className="wrap-anywhere min-w-0 self-center">
            <span className="mr-1.5 font-medium text-accent">{display_name || "用户"}</span>
            {content}
          </span>
        </p>
      ))}
      {isError && (
        <Button variant="danger-soft" size="sm" icon={RotateCw} onClick={() => refetch()}>
          评论加载失败，点击重试
        </Button>
      )}
    </ScrollingLog>
  );
}
