/*
 * Shows the recorded video in a bottom sheet, collects languages, targets and invite extras, and
 * starts one publish with them. The picks live in a single state object that the chips, switches
 * and language choice change piece by piece. A press on publish goes through submit, which checks
 * sign-in and empty picks, and then to a mutation that resolves with the targets that failed. That
 * list decides whether the sheet stays open for another try, or closes and tells its parent.
 */
import { Download } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useAuth } from "@/core/auth/AuthProvider";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Switch } from "@/ui/forms/Switch";
import { Section } from "@/ui/frame/Section";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { inviteLink } from "../outside/referralLinks";
import { ChoiceChips } from "./ChoiceChips";
import { LanguageChoice } from "./LanguageChoice";
import {
  type Choices,
  isPublishedByUs,
  offerToSave,
  publishShortVideo,
  saveVideo,
} from "./publishShortVideo";
import {
  detectShareRegion,
  filterTargetsByRegion,
  MANUAL_SHARE_TARGETS,
  ONE_TAP_SHARE_TARGETS,
} from "./targets";
import { texts } from "./texts";

interface PublishShortVideoSheetProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  sourceVideoUrl: string;
  title: string;
  description: string;
  /**
   * Called right after the sheet is asked to close, and only when no target failed and at least
   * one was published by the app or its posting service.
   */
  onPublished: () => void;
}

export function PublishShortVideoSheet({
  open,
  onOpenChange,
  sourceVideoUrl,
  title,
  description,
  onPublished,
}: PublishShortVideoSheetProps) {
  const t = useText();
  const { user, profile } = useAuth();
  const zumiNumber = profile?.zumi_number ?? "";
  // The function is passed uncalled, so later renders do not detect again and the lists of targets
  // stay the same while the sheet is mounted.
  const [region] = useState(detectShareRegion);
  const oneTap = filterTargetsByRegion(ONE_TAP_SHARE_TARGETS, region);
  // Starts with the region's one-tap targets selected and no manual one: zumi and whatsapp with
  // zh-CN in cn, all six with en elsewhere.
  const [choices, setChoices] = useState<Choices>({
    languages: [region === "cn" ? "zh-CN" : "en"],
    targets: oneTap.map(({ id }) => id),
    include_qr_ending: true,
    include_qr_cover: true,
    include_invite_link: true,
  });
  // Merges into the latest state, not the rendered one, so two changes before the next render both
  // survive.
  const change = (changed: Partial<Choices>) => setChoices((before) => ({ ...before, ...changed }));

  const publish = useExclusiveMutation({
    mutationFn: (userId: string) =>
      publishShortVideo({ userId, zumiNumber, videoUrl: sourceVideoUrl, title, description }, choices),
    // Failed targets do not reject the mutation, they arrive here as ids. onError is for a publish
    // that breaks off as a whole, as when its task row cannot be inserted.
    onSuccess(failed) {
      if (failed.length > 0) {
        // Another press must not post again where it has worked.
        change({ targets: failed });
        return toast.error(t(texts.someFailed));
      }
      // Nothing has failed by now, so each chosen target that is not left to the user counts as
      // published.
      const published = choices.targets.filter(isPublishedByUs).length;
      // The other apps were given words alone, and nobody can record the same video again.
      if (published === 0) {
        // Whoever has copied the words is offered the video along with them.
        const hasCopied = MANUAL_SHARE_TARGETS.some(({ id }) => choices.targets.includes(id));
        // Returning here skips onOpenChange and onPublished, so the sheet stays open with the
        // video in it. An offer is made only if nothing was copied, since serveOnDevice has
        // already shown one with each copied caption.
        return hasCopied || offerToSave(t(texts.stays), sourceVideoUrl);
      }
      // Two published of three chosen leaves one to the user, so the report carries a save button.
      // Three of three gives a plain success message.
      const report = t(texts.published(published));
      // Whoever also takes it to another app by hand needs the file, which leaves this page now.
      if (published < choices.targets.length) offerToSave(report, sourceVideoUrl);
      else toast.success(report);
      onOpenChange(false);
      onPublished();
    },
    onError: (error) => toast.error(t(texts.publishFailed), { description: explainFailure(error) }),
  });

  // Reports only the first thing that is missing, so one press gives one message. The check for a
  // user also lets user.id reach the mutation as a plain string.
  function submit() {
    if (!user) toast.error(t(texts.signInFirst));
    else if (choices.languages.length === 0) toast.error(t(texts.needsLanguage));
    else if (choices.targets.length === 0) toast.error(t(texts.needsTarget));
    else publish.mutate(user.id);
  }

  // Both chip groups share this one list. Since onChange replaces it whole, a group has to hand
  // back the other group's picks along with its own.
  const targets = {
    selected: choices.targets,
    onChange: (selected: string[]) => change({ targets: selected }),
  };
  // Each entry is a key of Choices, a label and a hint. The const assertion keeps the keys
  // literal, so choices[extra] is known to be a boolean. The last hint is the invite link itself,
  // with the scheme and its slashes cut off the front.
  const extras = [
    ["include_qr_ending", t(texts.qrEnding), t(texts.qrEndingHint)],
    ["include_qr_cover", t(texts.qrCover), t(texts.qrCoverHint)],
    ["include_invite_link", t(texts.inviteLink), inviteLink(zumiNumber).replace(/^\w+:\/\//, "")],
  ] as const;

  // While a publish is pending, dismissing and Cancel are both turned off, so the user cannot
  // close the sheet before the outcome decides about it.
  return (
    <BottomSheet
      open={open}
      onOpenChange={onOpenChange}
      dismissible={!publish.isPending}
      title={t(texts.sheetTitle)}
      footer={
        <>
          <Button variant="secondary" disabled={publish.isPending} onClick={() => onOpenChange(false)}>
            {t(texts.cancel)}
          </Button>
          <Button loading={publish.isPending} onClick={submit}>
            {!publish.isPending && <span aria-hidden>🚀</span>}
            {t(texts.publish)}
          </Button>
        </>
      }
    >
      <figure className="flex flex-col items-center gap-2">
        <video
          controls
          muted
          playsInline
          src={sourceVideoUrl}
          className="aspect-9/16 h-56 rounded-card bg-black"
        />
        <figcaption className="text-muted text-xs">{t(texts.confirmVideo)}</figcaption>
        <Button size="sm" variant="ghost" icon={Download} onClick={() => saveVideo(sourceVideoUrl)}>
          {t(texts.saveVideo)}
        </Button>
      </figure>
      <LanguageChoice selected={choices.languages} onChange={(languages) => change({ languages })} />
      <Section title={t(texts.publishTo)}>
        <p className="text-muted text-sm">🚀 {t(texts.oneTap)}</p>
        <ChoiceChips options={oneTap} {...targets} />
        <p className="text-muted text-sm">📎 {t(texts.manual)}</p>
        <ChoiceChips
          options={filterTargetsByRegion(MANUAL_SHARE_TARGETS, region)}
          folded={{ after: 3, label: (hidden) => t(texts.moreTargets(hidden)) }}
          {...targets}
        />
      </Section>
      <Section title={t(texts.inviteQr)}>
        {extras.map(([extra, label, hint]) => (
          <Switch
            key={extra}
            label={label}
            description={hint}
            checked={choices[extra]}
            onCheckedChange={(on) => change({ [extra]: on })}
          />
        ))}
      </Section>
    </BottomSheet>
  );
}
