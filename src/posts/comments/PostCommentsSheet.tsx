import { useMutation, useQuery } from "@tanstack/react-query";
import { MessageCircle, SendHorizontal, Trash2 } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { explainFailure } from "@/core/backend/explainFailure";
import { useDeed } from "@/core/deeds/useDeed";
import { useText } from "@/core/language/useText";
import { PersonCard } from "@/core/personCard/PersonCard";
import { IconButton } from "@/ui/actions/IconButton";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { confirm } from "@/ui/overlays/confirm";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { formatAgoShort } from "../feed/format";
import { texts as feedTexts } from "../feed/texts";
import { commentsQuery, newComment, type PostComment, removeComment } from "./api";
import { refusals, textRule, texts } from "./texts";

interface PostCommentsSheetProps {
  postId: string;
  authorId: string | null;
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

export function PostCommentsSheet({ postId, authorId, open, onOpenChange }: PostCommentsSheetProps) {
  const t = useText(textRule);
  const { accountId } = useAuthReady();
  const askToSignIn = useAskToSignIn();
  const [draft, setDraft] = useState("");
  const content = draft.trim();
  const comment = useDeed(newComment(postId), {
    refusals,
    restore: (order) => setDraft(order.content),
    onDone: () => setDraft(""),
  });

  function send() {
    if (!content) return;
    if (accountId) comment.mutate({ userId: accountId, content });
    else askToSignIn(t(feedTexts.logIn));
  }

  const composer = (
    <Form onSubmit={send} className="w-full flex-row items-center gap-2 pt-2">
      <Input
        aria-label={t(texts.field)}
        placeholder={t(texts.field)}
        maxLength={LONGEST.post_comments.content}
        enterKeyHint="send"
        // Disabling the field would close a phone's keyboard.
        readOnly={comment.isPending}
        value={draft}
        onChange={(event) => setDraft(event.target.value)}
        className="flex-1"
      />
      <IconButton
        type="submit"
        label={t(texts.send)}
        icon={SendHorizontal}
        variant="primary"
        disabled={!content}
        loading={comment.isPending}
      />
    </Form>
  );
  return (
    <BottomSheet
      open={open}
      onOpenChange={onOpenChange}
      title={t(feedTexts.comments)}
      footer={composer}
      className="h-[80dvh]"
    >
      <CommentList postId={postId} isOwnPost={accountId !== null && accountId === authorId} />
    </BottomSheet>
  );
}

/** Under their own post, its author removes comments, and can block their writer: a press on the name leads there. */
function CommentList({ postId, isOwnPost }: { postId: string; isOwnPost: boolean }) {
  const t = useText(textRule);
  const { accountId } = useAuthReady();
  const [chosen, setChosen] = useState<PostComment | null>(null);
  const remove = useMutation({
    mutationFn: ({ id }: PostComment) => removeComment(postId, id),
    onError: (error) => toast.error(explainFailure(error)),
  });

  async function askToRemove(comment: PostComment) {
    const question = { title: t(texts.removeQuestion), description: comment.content };
    if (await confirm({ ...question, confirmLabel: t(feedTexts.delete), danger: true }))
      remove.mutate(comment);
  }

  function writerOf(comment: PostComment) {
    const name = <span className="block truncate font-semibold text-muted">{comment.display_name}</span>;
    if (!isOwnPost || comment.user_id === accountId) return name;
    return (
      <button type="button" className="touch-target relative min-w-0" onClick={() => setChosen(comment)}>
        {name}
      </button>
    );
  }

  return (
    <QueryView
      query={useQuery(commentsQuery(postId))}
      empty={<EmptyState icon={MessageCircle} title={t(texts.none)} />}
    >
      {(comments) => (
        <ul className="flex flex-col gap-4">
          {comments.map((comment) => (
            <li key={comment.id} className="flex gap-3">
              <UserAvatar src={comment.avatar_url} name={comment.display_name} size="sm" />
              <div className="min-w-0 flex-1">
                <p className="flex gap-2 text-xs">
                  {writerOf(comment)}
                  <span className="text-subtle">{formatAgoShort(comment.created_at)}</span>
                </p>
                <p className="wrap-anywhere mt-0.5">
                  <bdi>{comment.content}</bdi>
                </p>
              </div>
              {(isOwnPost || comment.user_id === accountId) && (
                <IconButton
                  label={t(texts.remove)}
                  icon={Trash2}
                  size="sm"
                  className="-mr-2 text-subtle"
                  disabled={remove.isPending}
                  onClick={() => askToRemove(comment)}
                />
              )}
            </li>
          ))}
          {chosen && (
            <PersonCard
              name={chosen.display_name}
              picture={<UserAvatar size="2xl" src={chosen.avatar_url} name={chosen.display_name} />}
              target={{ targetUserId: chosen.user_id }}
              onClose={() => setChosen(null)}
            />
          )}
        </ul>
      )}
    </QueryView>
  );
}
