/*
 * Runs publishing as mutations and reports their outcome in toasts. An upload checks the session,
 * stores the file and offers to take back the post if one came of it. A creation finds the user's
 * My AI chat, leaves an opening and a task for it, and then moves there.
 */
import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { currentUserId } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { findOrCreateMyAIChat, waitingHandOver } from "@/core/chat/myAIChat";
import { chatPath } from "@/core/chat/paths";
import type { TextRule } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { useNavigate } from "@/ui/frame/useNavigate";
import { deletePost } from "../feed/api";
import { texts as feedTexts } from "../feed/texts";
import { publishFile } from "./api";
import {
  QUICK_PUBLISH_OPENING_PROMPTS,
  QUICK_PUBLISH_TASKS,
  type QuickPublishType,
} from "./quickPublishTypes";
import { texts } from "./texts";

const TAKE_BACK_MS = 6000;

/** The two ways to publish: a file that becomes a post at once, or a draft made together with My AI. */
export function useQuickPublish(rule: TextRule) {
  const t = useText(rule);
  const navigate = useNavigate();

  // Throwing here ends either mutation in its onError, so nothing is stored and no chat is opened
  // for a signed-out user.
  async function signedInUserId() {
    const userId = await currentUserId();
    if (!userId) throw new Error(t(texts.signIn));
    return userId;
  }

  const takeBack = useMutation({
    mutationFn: deletePost,
    onSuccess: () => toast.success(t(feedTexts.deleted)),
    onError: (error) => toast.error(t(feedTexts.deleteFailed), { description: explainFailure(error) }),
  });

  const upload = useMutation({
    mutationFn: async ({ type, file }: { type: QuickPublishType; file: File }) =>
      publishFile(await signedInUserId(), type, file),
    // The returned toast id reaches onSuccess and onError as their last argument, where it turns
    // the loading toast into the result instead of adding a second one.
    onMutate: () => toast.loading(t(texts.uploading)),
    onSuccess(postId, { file }, id) {
      // A null id means that the type has no posts, as with "live": the file is stored, and there
      // is nothing to take back.
      if (!postId) return toast.success(t(texts.uploaded(file.name)), { id });
      // Nobody was asked after the file was chosen, and it may be the wrong one.
      const action = { label: t(texts.takeBack), onClick: () => takeBack.mutate(postId) };
      return toast.success(t(texts.published(file.name)), { id, action, duration: TAKE_BACK_MS });
    },
    onError: (error, _, id) => toast.error(t(texts.uploadFailed), { id, description: explainFailure(error) }),
  });

  const create = useMutation({
    async mutationFn({ key }: QuickPublishType) {
      const chatId = await findOrCreateMyAIChat(await signedInUserId());
      const opening = t(QUICK_PUBLISH_OPENING_PROMPTS[key]);
      // Set before navigating, so that it is already waiting when the chat page opens. The task is
      // undefined for product, news and blog.
      waitingHandOver.set({ chatId, opening, writes: key, task: QUICK_PUBLISH_TASKS[key] });
      navigate(chatPath(chatId));
    },
    onError(error) {
      console.warn("[posts/publish] opening My AI failed:", error);
      toast.error(t(texts.openFailed), { description: explainFailure(error) });
    },
  });

  return { upload, create };
}
