import { useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { UNSENT_PREFIX, useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { forwardShare } from "@/core/chat/forwardedShare";
import { useText } from "@/core/language/useText";
import { deviceStore } from "@/platform/deviceStore";
import type { SharedPayload } from "@/platform/native/sharedPayload";
import { useNavigate } from "@/ui/frame/useNavigate";
import { type CreateTabKey, createTabPath } from "../create/createTabs";
import { identityOf, publishPost } from "../feed/api";
import { texts as feedTexts } from "../feed/texts";
import { isVideoAddress } from "../media/mediaAddress";
import { uploadSharedFiles } from "./api";
import {
  captionOf,
  type Destination,
  guessDestination,
  type PostDestination,
  sharedPost,
} from "./sharedPost";
import { textRule, texts } from "./texts";

const TABS: Record<PostDestination, CreateTabKey> = {
  moment: "moments",
  video: "video",
  article: "blog",
  news: "news",
};

/**
 * What its user makes of a shared text is often a whole article. A phone may drop the page meanwhile, so it stays on the
 * device until it is sent. The words for a file would come back with the next one.
 */
function keptCaption(userId: string | null, payload: SharedPayload) {
  const given = captionOf(payload);
  const isKept = userId && given && payload.files.length === 0;
  const storeKey = `${UNSENT_PREFIX}${userId}:post:${given}`;
  return {
    read: () => (isKept && deviceStore.get(storeKey)) || given,
    write: (caption: string) => isKept && deviceStore.set(storeKey, caption),
    forget: () => deviceStore.remove(storeKey),
  };
}

interface Draft {
  payload: SharedPayload;
  /** Absent until it is edited. */
  caption?: string;
  destination: Destination;
}

/** The caption and destination of a share, which a new share replaces, and the sending of it. */
export function useShareIn(payload: SharedPayload, asked?: Destination) {
  const t = useText(textRule);
  const navigate = useNavigate();
  const askToSignIn = useAskToSignIn();
  const { accountId } = useAuthReady();
  const [draft, setDraft] = useState<Draft>(() => ({
    payload,
    destination: asked ?? guessDestination(payload),
  }));
  if (draft.payload !== payload) setDraft({ payload, destination: guessDestination(payload) });
  const kept = keptCaption(accountId, payload);
  const { caption = kept.read(), destination } = draft;
  const { url, files } = payload;

  const post = useExclusiveMutation({
    async mutationFn({ userId, type }: { userId: string; type: PostDestination }) {
      const fileUrl = await uploadSharedFiles(files, userId);
      const post = { user_id: userId, ...sharedPost(payload, type, caption, fileUrl) };
      await publishPost(post, [caption, url, files.map(identityOf)]);
      kept.forget();
    },
    onSuccess(_, { type }) {
      toast.success(t(texts.shared));
      // Back must not lead to a form that would post it again.
      navigate(createTabPath(TABS[type]), { replace: true });
    },
    onError: (error) => toast.error(t(texts.failed), { description: explainFailure(error) }),
  });

  async function forward(userId: string) {
    await forwardShare(userId, caption, url, files).catch((error) =>
      console.warn("[posts/shareIn] the files were not kept:", error),
    );
    kept.forget();
    navigate("/home/messages?forward=1");
  }

  function send() {
    // In a post, a link that is no video stands in the caption alone.
    const hasLink = destination === "friend" ? url !== "" : isVideoAddress(url);
    if (!caption.trim() && !hasLink && files.length === 0) toast.error(t(texts.nothing));
    else if (!accountId) askToSignIn(t(feedTexts.logIn));
    else if (destination === "friend") void forward(accountId);
    else post.mutate({ userId: accountId, type: destination });
  }

  function change(changes: Partial<Draft>) {
    setDraft({ ...draft, ...changes });
    if (changes.caption !== undefined) kept.write(changes.caption);
  }
  // The form stays until the feed's page has come.
  return { caption, destination, change, send, isSending: post.isPending || post.isSuccess };
}
