/*
 * Chooses what to show from the `name` parameter of the address. Two names get a preview with its
 * own icon, gradient and link home, two are sent on to the activity form with a preset query, and
 * the rest fall through to the plain coming-soon page. The previews pass untranslated `Text`
 * values down, and `FeaturePreview` translates them in one place.
 */
import { Bot, type LucideIcon, Megaphone } from "lucide-react";
import { Navigate, useParams } from "react-router";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { ComingSoonLayout } from "./ComingSoonLayout";
import { ComingSoonPage } from "./ComingSoonPage";
import { FEATURE_PAGE_NAMES, texts } from "./texts";

/** A feature that is announced but not built, by the name in the address. */
export default function FeaturePage() {
  const t = useText();
  // Without the parameter, `name` is empty, matches no case and becomes an empty title.
  const { name = "" } = useParams();

  switch (name) {
    case "broadcast-group":
      return <BroadcastGroupComingSoonPage />;
    case "myai-meeting":
      return <AvatarMeetingComingSoonPage />;
    case "video-conference":
      // `replace` drops this address from the history; otherwise Back would land here and be sent
      // forward again.
      return <Navigate to="/home/activity/new?type=meeting" replace />;
    case "translation-video-meeting":
      return <Navigate to="/home/activity/new?type=meeting&translation=1" replace />;
    default: {
      // `short-video` is found and translated; an unlisted name such as `foo` is shown as typed in
      // the address.
      const title = FEATURE_PAGE_NAMES.get(name);
      return <ComingSoonPage title={title ? t(title) : name} />;
    }
  }
}

function BroadcastGroupComingSoonPage() {
  // The spread supplies `title`, `heading` and `description`, so the keys in `texts` must match
  // the props.
  return <FeaturePreview {...texts.broadcastGroup} icon={Megaphone} gradient="from-amber-500 to-red-500" />;
}

function AvatarMeetingComingSoonPage() {
  return <FeaturePreview {...texts.avatarMeeting} icon={Bot} gradient="from-indigo-500 to-cyan-500" />;
}

interface FeaturePreviewProps {
  title: Text;
  heading: Text;
  description: Text;
  icon: LucideIcon;
  /**
   * Tailwind finds classes by scanning the source, so callers write the colour stops out in full.
   */
  gradient: string;
}

function FeaturePreview({ title, heading, description, icon, gradient }: FeaturePreviewProps) {
  const t = useText();
  return (
    <ComingSoonLayout
      title={t(title)}
      icon={icon}
      tileClassName={`bg-linear-to-br shadow-float ${gradient}`}
      heading={t(heading)}
      description={t(description)}
      action={<ButtonLink to="/home">{t(texts.tellMyAi)}</ButtonLink>}
    />
  );
}
