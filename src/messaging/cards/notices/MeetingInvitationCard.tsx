/*
 * Shows an invitation to a session with its host, title, time and access details, and a button to
 * join. `readInvitation` turns the loose content into strings, with an empty one for whatever is
 * missing, and the card chooses its wording by which of them are empty. Joining calls `goOnAir`
 * with the session id and then opens the activity page.
 */
import { clsx } from "clsx";
import { Video } from "lucide-react";
import { useText } from "@/core/language/useText";
import { goOnAir } from "@/core/onAir/visit";
import { Button } from "@/ui/actions/Button";
import { IconTile } from "@/ui/content/IconTile";
import { useNavigate } from "@/ui/frame/useNavigate";
import { formatInvitationTime, groupMeetingNumber, invitationTitle, readInvitation } from "./invitation";
import { NoticeFrame } from "./NoticeFrame";
import { texts } from "./texts";

export function MeetingInvitationCard({ content, isMine }: { content: object | null; isMine: boolean }) {
  const t = useText();
  const navigate = useNavigate();
  // An empty host gives the general heading, an empty time reads as starting now, and an empty
  // `session_id` disables the join button. Null content therefore still makes a complete card.
  const { host_zumi_number, title, scheduled_at, meeting_number, meeting_password, note, session_id } =
    readInvitation(content);

  return (
    <NoticeFrame
      label={t(texts.invitation)}
      isMine={isMine}
      actions={
        <Button
          disabled={!session_id}
          onClick={() => {
            goOnAir(session_id);
            // Only the path needs the encoded id; `goOnAir` gets it as it was stored.
            void navigate(`/activity/${encodeURIComponent(session_id)}`);
          }}
        >
          {t(texts.join)}
        </Button>
      }
    >
      <div className="flex items-center gap-3 bg-linear-to-b from-accent/15 p-3.5">
        <IconTile icon={Video} tone="brand" />
        <div className="min-w-0">
          <p className="truncate text-muted text-xs">
            {t(host_zumi_number ? texts.invitedBy(host_zumi_number) : texts.invitation)}
          </p>
          <p className="truncate text-title">{t(invitationTitle(title))}</p>
        </div>
      </div>
      <dl className="grid grid-cols-[auto_1fr] gap-x-4 gap-y-1.5 px-3.5 pb-3.5 text-sm">
        <Fact
          label={t(texts.time)}
          value={t(scheduled_at ? formatInvitationTime(scheduled_at) : texts.startingNow)}
        />
        <Fact code label={t(texts.meetingNumber)} value={groupMeetingNumber(meeting_number)} />
        <Fact code label={t(texts.password)} value={meeting_password} />
      </dl>
      {note && <p className="wrap-anywhere px-3.5 pb-3.5 text-muted text-sm italic">"{note}"</p>}
    </NoticeFrame>
  );
}

/**
 * A fact without a value leaves out its label too. The fragment keeps `dt` and `dd` as direct
 * children of the two-column grid; a wrapper would put both into one cell. `code` sets the value
 * in monospace and lets one click select all of it.
 */
function Fact({ label, value, code }: { label: string; value: string; code?: boolean }) {
  if (!value) return null;
  return (
    <>
      <dt className="text-muted">{label}</dt>
      <dd className={clsx("wrap-anywhere text-right font-medium", code && "select-all font-mono")}>
        {value}
      </dd>
    </>
  );
}
