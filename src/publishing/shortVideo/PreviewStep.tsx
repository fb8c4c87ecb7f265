/*
 * Shows the chosen video, takes its title and description and uploads it before the publishing
 * sheet opens. What is typed lives in about together with the uploaded address, and each change is
 * written back to the device with the draft. Submitting uploads the video if needed and then opens
 * the sheet. Publishing and a confirmed leave both end in onDone.
 */
import { useEffect, useId, useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { useLocalAddress } from "@/ui/content/useLocalAddress";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { Page } from "@/ui/frame/Page";
import { confirm } from "@/ui/overlays/confirm";
import { isStillStored, uploadShortVideo } from "./api";
import { type AboutVideo, keepDraft, type VideoDraft } from "./keptDraft";
import { PublishShortVideoSheet } from "./PublishShortVideoSheet";
import { texts } from "./texts";

/** `onDone` follows a publication as well as the wish to start again. */
export function PreviewStep({ draft, onDone }: { draft: VideoDraft; onDone: () => void }) {
  const t = useText();
  const formId = useId();
  const { user } = useAuth();
  const { accountId } = useAuthReady();
  const askToSignIn = useAskToSignIn();
  const { video } = draft;
  const localUrl = useLocalAddress(video);
  // The draft only supplies the first values. Later edits live in this state and are merged over
  // the draft when it is kept.
  const [about, setAbout] = useState(draft.about);
  const { title, description, uploadedUrl } = about;
  const [sheetOpen, setSheetOpen] = useState(false);

  // Merges into the latest state rather than the one rendered, so an upload that ends while the
  // user types adds its address without undoing the words.
  const change = (changed: Partial<AboutVideo>) => setAbout((before) => ({ ...before, ...changed }));
  // Runs on the first render as well as after each edit, so a new video is kept before anything is
  // typed. It waits for an account id, and a failure is only logged, leaving the preview usable.
  useEffect(() => {
    if (accountId)
      keepDraft(accountId, { ...draft, about }).catch((error) =>
        console.warn("[publishing/shortVideo] the device did not keep the video:", error),
      );
  }, [accountId, draft, about]);

  const upload = useExclusiveMutation({
    async mutationFn(userId: string) {
      // An address from an earlier press or a restored draft is reused if the file is still
      // stored, so closing the sheet and pressing again does not upload twice. Otherwise the video
      // is uploaded anew and the new address replaces the old one.
      if (!uploadedUrl || !(await isStillStored(uploadedUrl)))
        change({ uploadedUrl: await uploadShortVideo(userId, video) });
      // Reached only when an address is at hand, since a failed upload throws before it. The sheet
      // is drawn only once uploadedUrl is set.
      setSheetOpen(true);
    },
    onError: (error) => toast.error(t(texts.uploadFailed(explainFailure(error)))),
  });

  /** A slip would lose what nobody can record again. */
  async function leave() {
    const question = {
      title: t(texts.dropQuestion),
      description: t(texts.dropHint),
      confirmLabel: t(texts.drop),
      cancelLabel: t(texts.keep),
    };
    // Only a confirmed question calls onDone; declining leaves the video and the words as they
    // are.
    if (await confirm({ ...question, danger: true })) onDone();
  }

  // The publish button stands in the footer, outside the form, and submits it through the shared
  // formId. Without a user, submitting asks for a sign-in instead of uploading. Title and
  // description are trimmed only when passed to the sheet, so spaces can be typed freely.
  return (
    <Page
      title={t(texts.preview)}
      width="narrow"
      onBack={leave}
      footer={
        <div className="grid grid-cols-2 gap-3">
          <Button variant="secondary" disabled={upload.isPending} onClick={leave}>
            {t(texts.redo)}
          </Button>
          <Button type="submit" form={formId} loading={upload.isPending}>
            {t(upload.isPending ? texts.uploading : texts.publish)}
          </Button>
        </div>
      }
    >
      {/* biome-ignore lint/a11y/useMediaCaption: the user's own recording has no captions */}
      <video
        controls
        playsInline
        src={localUrl}
        aria-label={t(texts.preview)}
        className="h-90 short:h-52 xl:h-64 w-full shrink-0 rounded-card bg-black"
      />
      <Form
        id={formId}
        onSubmit={() => (user ? upload.mutate(user.id) : askToSignIn(t(texts.signInFirst)))}
        className="gap-5"
      >
        <Field label={t(texts.title)}>
          <Input
            value={title}
            maxLength={80}
            placeholder={t(texts.titleHint)}
            onChange={({ target }) => change({ title: target.value })}
          />
        </Field>
        <Field label={t(texts.description)}>
          <Textarea
            rows={3}
            value={description}
            maxLength={500}
            placeholder={t(texts.descriptionHint)}
            onChange={({ target }) => change({ description: target.value })}
          />
        </Field>
      </Form>
      {uploadedUrl && (
        <PublishShortVideoSheet
          open={sheetOpen}
          onOpenChange={setSheetOpen}
          sourceVideoUrl={uploadedUrl}
          title={title.trim()}
          description={description.trim()}
          onPublished={onDone}
        />
      )}
    </Page>
  );
}
