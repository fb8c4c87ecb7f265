/*
 * Shows a running meeting to a member who has joined it. The stay supplies the other people and
 * the user's own tracks, the visit supplies what the user wants switched on, and the grant fixes
 * their role and uid. From these it derives the tiles, the head count and one line of warnings,
 * and passes the user's voice on for translation if they lead. Panels and the person card open
 * from local state, while leaving and ending go up through the callbacks.
 */
import { MessageCircleQuestion, UserPlus } from "lucide-react";
import { useEffect, useState } from "react";
import { toast } from "sonner";
import { OPEN_IN_BROWSER } from "@/calls/requestMicrophone";
import { useObservable } from "@/core/async/useObservable";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import type { Visit } from "@/core/onAir/visit";
import { PersonCard } from "@/core/personCard/PersonCard";
import { isInAppBrowser } from "@/platform/inAppBrowser";
import { isMicUnsupportedBrowser } from "@/platform/microphone/capture";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { confirm } from "@/ui/overlays/confirm";
import { MeetingInviteDialog } from "../invite/MeetingInviteDialog";
import { MeetingQaPanel } from "../questions/MeetingQaPanel";
import { usePromotionNotices } from "../questions/usePromotionNotices";
import type { ActivitySession } from "../session/session";
import { sessionTexts } from "../session/texts";
import { SubtitleOverlay } from "../subtitles/SubtitleOverlay";
import { TranslationSwitch } from "../subtitles/TranslationSwitch";
import { sttErrorTexts, texts as subtitleTexts } from "../subtitles/texts";
import { useMeetingTranslation } from "../subtitles/useMeetingTranslation";
import type { JoinGrant } from "./api";
import { MemberControls } from "./MemberControls";
import { MemberTile } from "./MemberTile";
import { RoomBar, RoomFrame } from "./RoomFrame";
import type { Neighbour, RoomStay } from "./RoomStay";
import { textRule, texts } from "./texts";
import { VideoGrid } from "./VideoGrid";

/**
 * Appended directly to the user's own label, so each mark brings its own separator and the
 * audience gets none.
 */
const ROLE_MARKS = { host: " · Host", co_host: " · Co-host", audience: "" };

interface MemberLiveViewProps {
  session: ActivitySession;
  stay: RoomStay;
  visit: Visit;
  grant: JoinGrant;
  onLeave: () => void;
  /** Ends the meeting for everyone. */
  onEnd: () => void;
}

export function MemberLiveView({ session, stay, visit, grant, onLeave, onEnd }: MemberLiveViewProps) {
  const t = useText(textRule);
  const { role, uid } = grant;
  // `peers` leaves out the user, which is why the head count adds one.
  const { peers, own } = useObservable(stay.view);
  // Compared with `own` further down: a microphone that is wished for but not there may need a
  // warning.
  const wishes = useObservable(visit.wishes);
  const isSilenced = useObservable(visit.isSilenced);
  // One value for both panels, so opening one closes the other.
  const [panel, setPanel] = useState<"invite" | "questions" | null>(null);
  // A copy of the peer as it was when pressed. The card therefore stays open, with its name, even
  // if that person leaves meanwhile.
  const [shown, setShown] = useState<Neighbour | null>(null);
  // True for host and co-host alike. Ending the meeting is narrower and checks for `host` itself.
  const leads = role !== "audience";
  // Only those who lead hand over a voice. It is null for the audience, and also for a leader
  // until their microphone track exists.
  const { recent, isExhausted, isUntranslated, sttRunning, sttError } = useMeetingTranslation({
    sessionId: session.id,
    enabled: session.translation_enabled,
    uid,
    voice: leads ? (own.microphone?.getMediaStreamTrack() ?? null) : null,
  });
  // The flag is a one-time message. It is reset as soon as the toast is out, or the next mount
  // would show it again; the reset runs the effect once more, which then stops at the first line.
  useEffect(() => {
    if (!isSilenced) return;
    toast(t(texts.cameInMuted));
    visit.isSilenced.set(false);
  }, [isSilenced, visit, t]);
  usePromotionNotices(leads ? null : session.id);

  // The `uid` taken apart here is the neighbour's and hides the user's own from the grant. Without
  // a name the result is, for example, "uid 7"; a name without a person is marked as a guest's.
  function nameOf({ account: { uid, person, name } }: Neighbour) {
    if (!name) return `uid ${uid}`;
    return person ? name : t(texts.guestNamed(name));
  }

  async function endForAll() {
    const question = { title: t(texts.endForAll), description: t(texts.othersStay), danger: true };
    // With nobody else there, the meeting ends without a question. Otherwise `onEnd` waits for a
    // yes, and a refusal changes nothing.
    if (peers.length === 0 || (await confirm({ ...question, confirmLabel: t(texts.endMeeting) }))) onEnd();
  }

  // WeChat's browser may leave it open for ever whether there is one.
  const awaitsMicrophone = wishes.microphone && !own.microphone && isMicUnsupportedBrowser();
  // Each entry is a text or something falsy, and the filter keeps the texts. Several can hold at
  // once and are then joined into one alert; with none, no alert is drawn.
  const troubles = [
    (own.missing.microphone || awaitsMicrophone) &&
      t(isInAppBrowser() ? OPEN_IN_BROWSER : texts.noMicrophone),
    own.missing.camera && t(texts.noCamera),
    sttError && t(sttErrorTexts[sttError]),
    session.translation_enabled && isUntranslated && t(subtitleTexts.untranslated),
    session.translation_enabled && isExhausted && t(subtitleTexts.exhausted),
  ].filter(Boolean);

  // The head count sets those present against the session's maximum: 4 peers and a maximum of 10
  // give "5/10".
  return (
    <RoomFrame>
      <RoomBar
        t={t}
        title={session.title || t(sessionTexts.meeting)}
        headCount={`${peers.length + 1}/${session.max_audience}`}
        onLeave={onLeave}
      >
        {leads && (
          <>
            <Button variant="secondary" size="sm" icon={UserPlus} onClick={() => setPanel("invite")}>
              {t(texts.invite)}
            </Button>
            <TranslationSwitch session={session} isListening={sttRunning} />
          </>
        )}
        <Button
          variant="secondary"
          size="sm"
          icon={MessageCircleQuestion}
          onClick={() => setPanel("questions")}
        >
          Q&A
        </Button>
      </RoomBar>
      {troubles.length > 0 && (
        <Alert variant="warning" className="mx-3 mb-2">
          {troubles.join(" · ")}
        </Alert>
      )}
      <div className="relative flex min-h-0 flex-1">
        <VideoGrid>
          <MemberTile
            name={t(texts.you) + ROLE_MARKS[role]}
            video={own.camera}
            isHeard={own.microphone !== null}
          />
          {peers.map((peer) => (
            <MemberTile
              key={peer.uid}
              name={nameOf(peer)}
              video={peer.video}
              isHeard={peer.hasAudio}
              // A guest has no account, and so is only the host's to put out.
              onPress={peer.account.person || role === "host" ? () => setShown(peer) : undefined}
            />
          ))}
        </VideoGrid>
        {session.translation_enabled && <SubtitleOverlay lines={recent} />}
      </div>
      <MemberControls visit={visit} onLeave={onLeave} onEnd={role === "host" ? endForAll : undefined} />

      {shown && (
        <PersonCard
          name={nameOf(shown)}
          picture={<UserAvatar size="2xl" name={nameOf(shown)} />}
          target={{ seat: { key: grant.seat_key, uid: shown.account.uid } }}
          onClose={() => setShown(null)}
        />
      )}
      <MeetingInviteDialog
        className="dark"
        open={panel === "invite"}
        onClose={() => setPanel(null)}
        session={session}
      />
      <MeetingQaPanel
        open={panel === "questions"}
        onClose={() => setPanel(null)}
        sessionId={session.id}
        isHost={leads}
      />
    </RoomFrame>
  );
}
