/*
 * Offers an invitation to pass on through a dialog, the clipboard or the system's share sheet. The
 * text is rebuilt on each render from the session, the title and the formatted time, and copying
 * and sharing both send that same text. The dialog works from the session itself.
 */
import { Share2 } from "lucide-react";
import { useState } from "react";
import { useCopy } from "@/core/clipboard/useCopy";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { shareBySystem } from "@/platform/systemShare";
import { Button } from "@/ui/actions/Button";
import { MeetingInviteDialog } from "../invite/MeetingInviteDialog";
import type { ActivitySession } from "../session/session";
import { buildMeetingInviteText } from "./inviteText";
import { textRule, texts } from "./texts";

export function InviteActions({ session, title }: { session: ActivitySession; title: string }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  const copy = useCopy(textRule);
  const [inviting, setInviting] = useState(false);
  // Formatted before the text is built, because the same string goes into both language versions.
  const time = formatDate(session.scheduled_at, "zonedDateTime");
  const text = t(buildMeetingInviteText(session, title, time));
  // Serves two buttons: where the browser has no `navigator.share`, a second copy button takes the
  // place of sharing, so the row keeps its two columns.
  const copyInvite = () => copy(text, texts.copied);

  return (
    <div className="grid grid-cols-2 gap-2">
      <Button variant="soft" className="col-span-2" onClick={() => setInviting(true)}>
        📤 {t(texts.invite)}
      </Button>
      <Button variant="secondary" onClick={copyInvite}>
        📋 {t(texts.copyText)}
      </Button>
      {"share" in navigator ? (
        <Button variant="secondary" icon={Share2} onClick={() => shareBySystem({ title, text })}>
          {t(texts.share)}
        </Button>
      ) : (
        <Button variant="secondary" onClick={copyInvite}>
          📋 {t(texts.copyAgain)}
        </Button>
      )}
      <p className="col-span-2 mt-1 text-center text-muted text-xs">{t(texts.inviteHint)}</p>
      <MeetingInviteDialog open={inviting} onClose={() => setInviting(false)} session={session} />
    </div>
  );
}
