/*
 * Shows the page for the step that `useGuestInvite` reports: the form, the code, the admission or
 * an error. The page keeps no state of its own. It passes the hook's result down, and the buttons
 * call the hook's functions, which change the step and so the page. The last step links to the
 * meeting with the guest's tokens.
 */
import { CircleCheck, Languages, TriangleAlert } from "lucide-react";
import { useParams } from "react-router";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { LONGEST_MEETING } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { CodeStep } from "./CodeStep";
import { GuestCard } from "./GuestCard";
import type { GuestSession } from "./guestStore";
import { type GuestInvite, useGuestInvite } from "./useGuestInvite";

export default function GuestInvitePage() {
  const { token = "" } = useParams();
  const invite = useGuestInvite(token);
  const { step } = invite;

  // The switch narrows `step`, so `verification`, `session` and `message` can each be read only in
  // the case that has them.
  switch (step.status) {
    case "form":
      return <GuestForm invite={invite} />;
    case "verifying":
      // The key remounts `CodeStep` for a new verification. Without it, a resent code would keep
      // the countdown of the one before.
      return (
        <CodeStep key={step.verification.verification_id} invite={invite} verification={step.verification} />
      );
    case "ready_to_join":
      return <Admitted session={step.session} />;
    case "error":
      // Trying again goes through `backToForm`, which drops any pending verification but keeps the
      // name and email typed so far.
      return (
        <GuestCard icon={TriangleAlert} tone="warning" title="无法加入会议" description={step.message}>
          <div className="grid grid-cols-2 gap-2">
            <Button onClick={invite.backToForm}>重试</Button>
            <Button variant="secondary" onClick={() => window.close()}>
              关闭页面
            </Button>
          </div>
        </GuestCard>
      );
  }
}

/**
 * `hostName` arrives with the answer to the first code request. Until then the title is the
 * general one, and a guest who returns from the code step sees the host named.
 */
function GuestForm({ invite: { guest, setGuest, hostName, busy, sendCode } }: { invite: GuestInvite }) {
  return (
    <GuestCard
      icon={Languages}
      title={hostName ? `${hostName} 邀请您加入会议` : "您被邀请加入翻译会议"}
      description="您将以访客身份加入，体验完整会议功能。无需下载任何应用。"
    >
      <Form onSubmit={sendCode}>
        <Field label="您的名字">
          <Input
            autoComplete="name"
            maxLength={LONGEST_MEETING.guestName}
            placeholder="李明"
            value={guest.name}
            onChange={(event) => setGuest({ ...guest, name: event.target.value })}
          />
        </Field>
        <Field label="您的邮箱">
          <Input
            type="email"
            autoComplete="email"
            placeholder="name@example.com"
            value={guest.email}
            onChange={(event) => setGuest({ ...guest, email: event.target.value })}
          />
        </Field>
        <Button type="submit" size="lg" loading={busy}>
          {busy ? "发送中..." : "发送验证码"}
        </Button>
      </Form>
    </GuestCard>
  );
}

function Admitted({ session: { meeting, session_token, invite_token } }: { session: GuestSession }) {
  // `URLSearchParams` escapes both tokens when it is put into the link below. The card shows only
  // the first eight characters of the meeting's id, while the link carries all of it.
  const query = new URLSearchParams({ session_token, invite: invite_token });
  return (
    <GuestCard icon={CircleCheck} tone="success" title="验证成功">
      <DetailList>
        <Detail label="主持人">{meeting.host_name || "—"}</Detail>
        <Detail label="会议 ID">{meeting.meeting_id.slice(0, 8)}...</Detail>
      </DetailList>
      <ButtonLink to={`/guest-meeting/${meeting.meeting_id}?${query}`} variant="brand" size="lg">
        🎥 加入会议
      </ButtonLink>
    </GuestCard>
  );
}
