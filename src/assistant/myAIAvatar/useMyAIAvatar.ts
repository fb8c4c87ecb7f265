import { useMutation, useQuery } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useState } from "react";
import { useNavigate } from "react-router";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { uploadAvatarPicture } from "@/core/avatar/uploadAvatarPicture";
import { explainFailure } from "@/core/backend/explainFailure";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { settings } from "@/core/settings";
import { useGoBack } from "@/ui/frame/useGoBack";
import { myAIAvatarQuery, saveMyAIAvatar } from "./api";
import { avatarTemplateUrl, type Framing } from "./catalogue";
import { EMPTY_LOOK, type Look, withPicture, withTemplate } from "./look";
import { textRule, texts } from "./texts";

/** The stored look and the user's changes to it, which last only if they are saved. */
export function useMyAIAvatar() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const goBack = useGoBack("/home/profile");
  const { isKnown, user } = useAuthReady();
  const stored = useQuery(myAIAvatarQuery(user?.id));
  const [edited, setEdited] = useState<Look>();
  const storedLook = stored.data ?? EMPTY_LOOK;
  const look = edited ?? storedLook;
  const edit = (change: (look: Look) => Look) => setEdited((current) => change(current ?? storedLook));

  const sendAway = useEffectEvent(() => {
    toast.error(t(texts.signIn), { id: "my-ai-avatar-sign-in" });
    void navigate("/home/profile", { replace: true });
  });
  useEffect(() => {
    if (isKnown && !user) sendAway();
  }, [isKnown, user]);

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
    onSuccess: (address, { framing }) => edit((current) => withPicture(current, framing, address)),
    onError: report("upload", texts.uploadFailed),
  });

  const save = useMutation({
    mutationFn: async () => saveMyAIAvatar(userId(), look),
    onSuccess: () => toast.success(t(texts.saved)),
    onError: report("save", texts.saveFailed),
  });

  return {
    look,
    stored,
    uploading: uploadFramingImage.isPending,
    saving: save.isPending,
    upload: uploadFramingImage.mutate,
    save: () => save.mutate(undefined, { onSuccess: goBack }),
    remove: (framing: Framing) => edit((current) => withPicture(current, framing, null)),
    applyTemplate(templateId: string, framings: readonly Framing[]) {
      const taken = framings.map((framing) => [
        framing,
        avatarTemplateUrl(settings.backendUrl, templateId, framing),
      ]);
      edit((current) => withTemplate(current, templateId, Object.fromEntries(taken)));
    },
  };
}
