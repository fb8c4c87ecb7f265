/*
 * Lets a signed-in user publish a video post from a title, a description and a link, in a sheet
 * whose opening is controlled by the parent. The fields share one draft object. Submitting hands
 * the account's id to a mutation that first has the link persisted, then publishes the post, and
 * only after that closes the sheet and clears the draft. A failure at either step leaves the sheet
 * open with the draft in it, so nothing has to be typed again.
 */
import { Camera, Images, Link } from "lucide-react";
import { useId, useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { publishPost } from "../feed/api";
import { persistPublishMedia } from "../media/persistPublishMedia";
import { labels, textRule, texts } from "./texts";

/**
 * Serves as the first draft and as the reset after publishing. Its keys are also the names that
 * `field` accepts, so a new key needs an entry of the same name in `labels`.
 */
const BLANK = { title: "", description: "", link: "" };

const SOURCES = [
  { icon: Camera, label: labels.shoot },
  { icon: Images, label: labels.album },
  { icon: Link, label: labels.outsideLink },
];

interface PublishVideoPanelProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

export function PublishVideoPanel({ open, onOpenChange }: PublishVideoPanelProps) {
  const t = useText(textRule);
  const { lang } = useLanguage();
  const { accountId } = useAuthReady();
  const askToSignIn = useAskToSignIn();
  // The submit button stands in the sheet's footer, outside the form, so this id on both is what
  // joins them.
  const formId = useId();
  const [draft, setDraft] = useState(BLANK);

  const publish = useExclusiveMutation({
    async mutationFn(userId: string) {
      // Caught here so that this step has its own message and `onError` does not add a second one.
      // Null marks the failure, because an empty address is a valid result: it becomes a post
      // without media.
      const address = await persistPublishMedia(draft.link).catch((error) => {
        toast.error(t(texts.persistFailed(explainFailure(error))));
        return null;
      });
      if (address === null) return;
      // Fields left empty are stored as null, not as empty strings.
      const post = {
        user_id: userId,
        type: "video" as const,
        title: draft.title || null,
        description: draft.description || null,
        media_url: address || null,
        original_language: lang,
      };
      // Has to finish before the lines below. If it rejects, they are skipped and `onError`
      // reports the reason.
      await publishPost(post, draft);
      toast.success(t(texts.published));
      onOpenChange(false);
      setDraft(BLANK);
    },
    onError: (error) => toast.error(t(texts.publishFailed(explainFailure(error)))),
  });

  // Builds the props that tie one input to its key in the draft, so `field("title")` reads and
  // writes `draft.title` and leaves the other two as they are.
  const field = (name: keyof typeof BLANK) => ({
    "aria-label": labels[name],
    placeholder: labels[name],
    value: draft[name],
    onChange: ({ target }: { target: { value: string } }) => setDraft({ ...draft, [name]: target.value }),
  });

  return (
    <BottomSheet
      open={open}
      onOpenChange={onOpenChange}
      title={labels.panelTitle}
      footer={
        <Button type="submit" form={formId} block loading={publish.isPending}>
          {publish.isPending ? labels.publishing : labels.publish}
        </Button>
      }
    >
      <ul className="grid grid-cols-3 gap-2 text-muted text-xs">
        {SOURCES.map(({ icon: Icon, label }) => (
          <li key={label} className="flex flex-col items-center gap-1.5 rounded-control bg-fill py-3">
            <Icon aria-hidden className="size-5" />
            {label}
          </li>
        ))}
      </ul>
      <Form
        id={formId}
        onSubmit={() => (accountId ? publish.mutate(accountId) : askToSignIn(t(texts.signIn)))}
      >
        <Input maxLength={LONGEST.posts.title} {...field("title")} />
        <Textarea rows={3} maxLength={LONGEST.posts.description} {...field("description")} />
        <Input type="url" {...field("link")} />
      </Form>
    </BottomSheet>
  );
}
