/*
 * Thanks a guest after the demo meeting and invites them to register. The query string says where
 * they came from and which meeting it was; both go to the page's tracker if there is one, and the
 * meeting is passed on in the registration link.
 */
import { Sparkles } from "lucide-react";
import { useEffect } from "react";
import { Link, useSearchParams } from "react-router";
import { GUEST_MEETING_REF } from "@/accounts/register/inviteCode";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { GuestCard } from "../guestInvite/GuestCard";

/**
 * Both the tracker and its method are optional, so calls must go through optional chaining.
 */
declare global {
  interface Window {
    /** A tracker that the hosting page may provide. */
    analytics?: { track?(event: string, properties: object): void };
  }
}

const TILE = "rounded-control bg-fill px-3 py-3 text-center font-medium text-sm";

export default function WelcomePage() {
  const [query] = useSearchParams();
  const from = query.get("from") ?? "";
  const meetingId = query.get("meeting_id") ?? "";

  // Reporting waits for an effect, so rendering stays free of side effects, and it repeats only if
  // one of the two values changes.
  useEffect(() => {
    try {
      window.analytics?.track?.("guest_post_meeting_view", { meeting_id: meetingId, from });
    } catch (error) {
      // An error that escaped an effect could take the page down with it, so a failing tracker
      // costs a warning and nothing more.
      console.warn("[meetings/demoRoom] the tracker failed:", error);
    }
  }, [from, meetingId]);

  // Spreading an empty string adds no keys, so a visit without a meeting gets just ref. With
  // meeting_id=42 the link also carries from_meeting=42.
  const signUp = new URLSearchParams({
    ref: GUEST_MEETING_REF,
    ...(meetingId && { from_meeting: meetingId }),
  });
  return (
    <GuestCard
      icon={Sparkles}
      title="🎉 感谢体验 Zumi 翻译会议！"
      description={
        <>
          您刚刚体验了 Web 4.0 智能商圈：
          <br />
          跨语言实时翻译 · AI 商圈分润 · 全球访客直接加入
        </>
      }
    >
      <section className="grid grid-cols-2 gap-2">
        <h2 className="col-span-2 text-center text-muted text-xs">下载 Zumi Chat</h2>
        <p className={TILE}>📱 iOS</p>
        <p className={TILE}>🤖 Android</p>
        <Link to="/home" className={`${TILE} text-accent hover:bg-fill-strong`}>
          🌐 Web 版
        </Link>
        <p className={TILE}>💬 微信扫码</p>
      </section>
      <div className="flex flex-col gap-2">
        <p className="text-center text-muted text-sm">可拍视频 / 看直播 / 打赏主播 / 体验全功能</p>
        <ButtonLink to={`/home?${signUp}`} variant="brand" size="lg">
          立即注册
        </ButtonLink>
      </div>
    </GuestCard>
  );
}
