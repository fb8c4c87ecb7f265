import { useMutation, useQuery } from "@tanstack/react-query";
import { useEffect, useEffectEvent } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { signInPath } from "@/core/auth/signInPath";
import { uploadAvatarPicture } from "@/core/avatar/uploadAvatarPicture";
import { explainFailure } from "@/core/backend/explainFailure";
import { useDraft } from "@/core/editing/useDraft";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { useGoBack } from "@/ui/frame/useGoBack";
import { useNavigate } from "@/ui/frame/useNavigate";
import { myAIAvatarQuery, saveMyAIAvatar } from "./api";
import { avatarTemplateUrl, type Framing } from "./catalogue";
import { columnsOf, EMPTY_LOOK, type Look, lookOf, withPicture, withTemplate } from "./look";
import { textRule, texts } from "./texts";

/** The stored look and the user's changes to it, which last only if they are saved. */
export function useMyAIAvatar() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const goBack = useGoBack("/home/profile");
  const { isReady, user } = useAuthReady();
  const stored = useQuery(myAIAvatarQuery(user?.id));
  const edits = useDraft(stored.data ?? EMPTY_LOOK);
  const look = lookOf(edits.draft);
  const edit = (next: Look) => edits.edit(columnsOf(next));

  const sendAway = useEffectEvent(() => void navigate(signInPath(), { replace: true }));
  useEffect(() => {
    if (isReady && !user) sendAway();
  }, [isReady, user]);

  function userId() {
    if (!user) throw new Error("Not signed in");
    return user.id;
  }

  const report = (step: string, title: Text) => (error: Error) => {
    console.error(`[assistant/myAIAvatar] the ${step} failed:`, error);
    toast.error(t(title), { description: explainFailure(error) });
  };

  const uploadFramingImage = useMutation({
    mutationFn: async ({ framing, file }: { framing: Framing; file: File }) =>
      uploadAvatarPicture(`users/${userId()}/${framing}`, file, "png"),
    onSuccess: (address, { framing }) => edit(withPicture(look, framing, address)),
    onError: report("upload", texts.uploadFailed),
  });

  const save = useMutation({
    async mutationFn() {
      await saveMyAIAvatar(userId(), edits.draft, edits.toSave(edits.draft));
    },
    onSuccess: () => toast.success(t(texts.saved)),
    onError(error) {
      report("save", texts.saveFailed)(error);
      void stored.refetch();
    },
  });

  return {
    look,
    edits,
    stored,
    uploading: uploadFramingImage.isPending,
    saving: save.isPending,
    upload: uploadFramingImage.mutate,
    save: () => save.mutate(undefined, { onSuccess: goBack }),
    remove: (framing: Framing) => edit(withPicture(look, framing, null)),
    applyTemplate(templateId: string, framings: readonly Framing[]) {
      const taken = framings.map((framing) => [
        framing,
        avatarTemplateUrl(settings.backendUrl, templateId, framing),
      ]);
      edit(withTemplate(look, templateId, Object.fromEntries(taken)));
    },
  };
}
