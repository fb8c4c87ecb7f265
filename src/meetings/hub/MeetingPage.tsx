import { Hash, Video } from "lucide-react";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { JOIN_PATH } from "../session/paths";
import { sessionTexts } from "../session/texts";
import { ActivityHub } from "./ActivityHub";
import { textRule, texts } from "./texts";

export default function MeetingPage() {
  const t = useText(textRule);
  return (
    <ActivityHub
      sessionType="meeting"
      title={texts.meeting}
      emoji="🎥"
      icon={Video}
      scheduleLabel={texts.newMeeting}
    >
      <ButtonLink to={JOIN_PATH} variant="outline" icon={Hash}>
        {t(sessionTexts.join)}
      </ButtonLink>
    </ActivityHub>
  );
}
