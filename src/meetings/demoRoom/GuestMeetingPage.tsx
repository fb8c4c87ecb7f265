/*
 * Lets a guest into the demo room if the session named in the address can be found, and otherwise
 * shows a card saying that it has expired. Leaving the room and the sign-up banner both lead to
 * the same welcome address, which carries the meeting's id along.
 */
import { TriangleAlert, X } from "lucide-react";
import { useState } from "react";
import { useParams, useSearchParams } from "react-router";
import { sessionStore } from "@/platform/deviceStore";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { IconButton } from "@/ui/actions/IconButton";
import { useNavigate } from "@/ui/frame/useNavigate";
import { GuestCard } from "../guestInvite/GuestCard";
import { findGuestSession, guestBannerDismissKey } from "../guestInvite/guestStore";
import { GuestMeetingRoom } from "./GuestMeetingRoom";

export default function GuestMeetingPage() {
  const navigate = useNavigate();
  const { meetingId = "" } = useParams();
  const [query] = useSearchParams();
  const token = query.get("session_token");
  // Without a token, or with an empty one, the lookup is skipped and the result is falsy, which
  // ends in the same card as a session that is not found.
  const session = token && findGuestSession(token, query.get("invite"));

  if (!session) {
    return (
      <GuestCard
        icon={TriangleAlert}
        tone="warning"
        title="会话已过期"
        description="未找到访客会话信息，请重新通过邀请链接进入。"
      >
        <ButtonLink to="/home">返回首页</ButtonLink>
      </GuestCard>
    );
  }

  // URLSearchParams escapes the values. The welcome page reads them back under these same two
  // names, so a rename must be made in both places.
  const welcomePath = `/welcome?${new URLSearchParams({ from: "guest", meeting_id: meetingId })}`;
  const { host_name } = session.meeting;
  return (
    <GuestMeetingRoom
      title={host_name ? `${host_name} 的会议` : "翻译会议"}
      guestName={session.guest_name || "Guest"}
      banner={<SignUpBanner dismissKey={guestBannerDismissKey(session.guest_session_id)} to={welcomePath} />}
      onLeave={() => navigate(welcomePath)}
    />
  );
}

function SignUpBanner({ dismissKey, to }: { dismissKey: string; to: string }) {
  // Read once, on mount. Any stored value counts as dismissed, since the test is against null.
  const [dismissed, setDismissed] = useState(() => sessionStore.get(dismissKey) !== null);
  if (dismissed) return null;

  // The store remembers the choice for later mounts, but writing to it renders nothing; the state
  // is what hides the banner now.
  function dismiss() {
    sessionStore.set(dismissKey, "1");
    setDismissed(true);
  }

  return (
    <div className="flex shrink-0 items-center gap-1.5 bg-accent-soft py-1.5 pr-1 pl-3">
      <p className="min-w-0 flex-1 text-xs sm:text-sm">👋 您以访客身份参加 - 注册解锁更多功能</p>
      <ButtonLink to={to} size="sm">
        立即注册
      </ButtonLink>
      <IconButton label="关闭" icon={X} size="sm" onClick={dismiss} />
    </div>
  );
}
