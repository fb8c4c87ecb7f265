/*
 * Publishes a finished video to several social platforms at once from a bottom sheet. The ticks
 * start from what the draft's words ask for. A press checks the words and the sign-in, obtains
 * lasting media and then hands one post for the ticked platforms to the outside-post deed. Its
 * reply decides what follows: full success closes the sheet, while partial success leaves only the
 * failed platforms ticked for another press.
 */
import { useRef, useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { useAuth } from "@/core/auth/AuthProvider";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { useDeed } from "@/core/deeds/useDeed";
import { settings } from "@/core/settings";
import { openExternalLink } from "@/platform/openExternalLink";
import { MORE_PLATFORMS, type PlatformId } from "@/posts/outside/platforms";
import { Button } from "@/ui/actions/Button";
import { Switch } from "@/ui/forms/Switch";
import { useCanSend } from "@/ui/forms/useCanSend";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { lastingMedia, type MadeVideo } from "../delivery/madeVideo";
import { PublicTexts, type PublicWords } from "../delivery/PublicTexts";
import { texts as delivery } from "../delivery/texts";
import { outsidePost } from "./api";
import { PlatformChoice } from "./PlatformChoice";
import { buildReferralShareUrl } from "./referralLinks";
import { refusals, texts } from "./texts";
import { wishedPlatforms } from "./wishedPlatforms";

/**
 * A refusal because of the plan gets its own toast, which stays for eight seconds and offers a
 * button to the pricing page. Other errors are explained with the help of the refusals table.
 */
function reportFailure(error: unknown, language: MadeVideo["language"]) {
  if (failureCode(error) !== "plan_upgrade_required") {
    return toast.error(delivery.publishFailed(explainFailure(error, refusals))[language]);
  }
  return toast.error(texts.needsPremium[language], {
    description: texts.freePlan[language],
    duration: 8000,
    action: { label: texts.upgrade[language], onClick: () => openExternalLink(settings.socialPricingUrl) },
  });
}

interface MorePlatformsProps {
  open: boolean;
  onClose: () => void;
  video: MadeVideo;
  /**
   * Edited words are not kept here: they go up to the parent, and submit reads them back from the
   * video prop.
   */
  onEditWords: (words: PublicWords) => void;
}

export default function MorePlatforms({ open, onClose, video, onEditWords }: MorePlatformsProps) {
  const words = useRef<HTMLDivElement>(null);
  const canSend = useCanSend();
  const { language } = video;
  const { user, profile } = useAuth();
  // Null means that the ticks are untouched and follow the draft. Unticking everything gives an
  // empty list instead, which stays empty and disables the button.
  const [chosen, setSelected] = useState<PlatformId[] | null>(null);
  const selected = chosen ?? wishedPlatforms(video.draftData);
  const [withReferral, setWithReferral] = useState(true);
  // Null when the switch is off or the profile has no number, so that caption and record then go
  // without a link.
  const referral = (withReferral && profile?.zumi_number) || null;

  const publish = useDeed(outsidePost(video.videoUrl), {
    onDone({ postIds, failed }, { platforms }) {
      toast.success(texts.publishedTo(postIds.length)[language]);
      if (failed.length === 0) return onClose();

      // Another press must not post again where it has worked.
      setSelected(platforms.filter((id) => failed.some(({ platform }) => platform === id)));
      for (const { platform, error } of failed) {
        const name = MORE_PLATFORMS.find(({ id }) => id === platform)?.label[language] ?? platform;
        toast.error(delivery.publishFailed(withReason(name, error))[language]);
      }
    },
    onRefused: ({ error }) => reportFailure(error, language),
  });
  const [storing, run] = useExclusive();
  // Two phases need covering: submit does not wait for the mutation, so storing ends once the
  // media is ready and isPending takes over for the post itself.
  const busy = storing || publish.isPending;

  async function submit() {
    if (!user) return toast.error(delivery.signInFirst[language]);
    const stored = await lastingMedia(video);
    if (!stored) return;
    const { title, description, intent, source } = video;
    // One link serves the whole post, so it names only the first platform selected: with
    // ["tiktok", "facebook"] its utm_source is tiktok.
    const referral_link = referral && buildReferralShareUrl(referral, selected[0] ?? "");
    publish.mutate({
      media: stored.media,
      caption: title + (referral_link ? `\n\nby My AI · Zumi Chat\n${referral_link}` : ""),
      platforms: selected,
      record: { title, description, thumbnail_url: stored.thumbnail, intent, source, referral_link },
    });
  }

  return (
    <BottomSheet
      open={open}
      onOpenChange={onClose}
      dismissible={!busy}
      title={texts.title[language]}
      description={texts.description[language]}
      footer={
        <Button
          block
          disabled={selected.length === 0}
          loading={busy}
          onClick={() => canSend(words.current) && run(submit)}
        >
          {texts.publishTo(selected.length)[language]}
        </Button>
      }
    >
      {/* No form, since "Go" on a phone's keyboard would publish to everyone. */}
      <div ref={words}>
        <PublicTexts words={video} language={language} onChange={onEditWords} />
      </div>
      <PlatformChoice selected={selected} onChange={setSelected} language={language} />
      <Switch
        label={texts.includeReferral[language]}
        description={(referral ? texts.linkCarries(referral) : texts.noReferral)[language]}
        checked={withReferral}
        onCheckedChange={setWithReferral}
      />
    </BottomSheet>
  );
}
