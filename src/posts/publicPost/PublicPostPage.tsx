import { useQuery } from "@tanstack/react-query";
import { Eye, FileQuestion, Heart, ImageOff, Share2 } from "lucide-react";
import { useEffect } from "react";
import { useParams, useSearchParams } from "react-router";
import { keepInviteCode } from "@/accounts/register/inviteCode";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { incrementPostView } from "../feed/api";
import { Counter } from "../feed/Counter";
import { textBelow } from "../feed/format";
import { texts as feedTexts } from "../feed/texts";
import { PostCover } from "../media/PostCover";
import { postMedia } from "../media/postMedia";
import { type PublicPost, publicPostQuery } from "./api";
import { textRule, texts } from "./texts";

/** Where a shared link leads. Its "ref" is the sharer's number, who is credited if the visitor joins. */
export default function PublicPostPage() {
  const t = useText(textRule);
  const { postId = "" } = useParams();
  const inviter = useSearchParams()[0].get("ref") ?? "";
  // Friends send each other such links in their chats.
  const isMember = useAuthReady().accountId !== null;
  const joinPath = inviter ? `/register?ref=${encodeURIComponent(inviter)}` : "/register";
  const post = useQuery(publicPostQuery(postId));
  useEffect(() => keepInviteCode(inviter), [inviter]);

  const via = inviter && (
    <span className="max-w-44 truncate pr-1.5 font-mono text-2xs text-muted">
      {t(texts.via)} Zumi · {inviter}
    </span>
  );
  return (
    <Page title="Zumi Chat" width="narrow" actions={via}>
      <QueryView
        query={post}
        empty={
          <EmptyState
            icon={FileQuestion}
            title={t(texts.notFound)}
            action={<ButtonLink to="/home">{t(texts.openApp)}</ButtonLink>}
          />
        }
      >
        {(found) => (
          <>
            <Post post={found} />
            <Card variant="accent" className="flex flex-col gap-3 text-center">
              <p className="text-muted text-sm">{t(texts.invitation)}</p>
              <ButtonLink variant="brand" size="lg" block to={isMember ? "/home" : joinPath}>
                {t(isMember ? texts.openApp : texts.join)}
              </ButtonLink>
            </Card>
          </>
        )}
      </QueryView>
    </Page>
  );
}

function Post({ post }: { post: PublicPost }) {
  const t = useText(textRule);
  const { video, picture } = postMedia(post);
  const text = textBelow(post.title, post.description);
  useEffect(() => void incrementPostView(post.id), [post.id]);

  return (
    <article className="wrap-anywhere flex flex-col gap-3">
      {(video || picture) && (
        <PostCover
          post={post}
          player={{ controls: true }}
          whole
          alt={post.title ?? ""}
          fallback={<ImageOff className="size-8 text-subtle" />}
          className={video ? "aspect-video rounded-card bg-black" : "aspect-4/3 rounded-card"}
        />
      )}
      {post.title && <h2 className="text-title">{post.title}</h2>}
      {text && <p className="whitespace-pre-line">{text}</p>}
      <div className="flex gap-5 text-muted text-sm">
        <Counter icon={Eye} label={t(feedTexts.views)} count={post.view_count} />
        <Counter icon={Heart} label={t(feedTexts.likes)} count={post.like_count} />
        <Counter icon={Share2} label={t(feedTexts.shares)} count={post.share_count} />
      </div>
    </article>
  );
}
