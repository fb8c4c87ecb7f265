/*
 * Lets a visitor without an account into a session: it reads the session, asks for a nickname and
 * then hands over to `ActivityGuestRoom`. Until the session has been read, `UnreadSession` stands
 * in. Submitting the form sets `joined`, which both opens the room and starts the polling. Each
 * new answer reaches the room as its `session` prop, and that is how the room learns of a start or
 * an end.
 */
import { useQuery } from "@tanstack/react-query";
import { Mic, Video } from "lucide-react";
import { useState } from "react";
import { signInPath } from "@/core/auth/signInPath";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { LONGEST_MEETING } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { RoomFrame } from "../room/RoomFrame";
import { UnreadSession } from "../room/UnreadSession";
import { ROOM_STATUS_POLL_MS } from "../room/useActivitySession";
import { guestSessionQuery } from "../session/api";
import { OrGetAppLink, PublicSiteLink } from "../session/PublicSiteLink";
import { isOver } from "../session/session";
import { sessionTexts } from "../session/texts";
import { ActivityGuestRoom } from "./ActivityGuestRoom";
import { textRule, texts } from "./texts";

export function ActivityGuestEntry({ sessionId, onLeave }: { sessionId: string; onLeave: () => void }) {
  const t = useText(textRule);
  const [nickname, setNickname] = useState("");
  const [joined, setJoined] = useState(false);
  // The interval is worked out from the latest data: no polling before the visitor joins, and none
  // once the session is over. It goes on in a background tab, so a visitor who looks elsewhere
  // still gets the change of status.
  const query = useQuery({
    ...guestSessionQuery(sessionId),
    // No change feed reaches a visitor.
    refetchInterval: ({ state: { data } }) =>
      joined && data && !isOver(data.status) ? ROOM_STATUS_POLL_MS : false,
    refetchIntervalInBackground: true,
  });
  const session = query.data;

  // The card may have stood open for a while, so the status is read again. Nothing waits for the
  // answer: the room opens with the data at hand and follows when the new status arrives.
  function join() {
    void query.refetch();
    setJoined(true);
  }

  // Tests the data and not the query's error. A poll that fails later keeps the data read before,
  // so it doesn't throw the visitor out of the room.
  if (!session) {
    return (
      <UnreadSession
        query={query}
        onLeave={onLeave}
        wayOut={<PublicSiteLink>{t(texts.getApp)}</PublicSiteLink>}
      />
    );
  }
  // A cancelled session skips the nickname form, since the room has a card for it. The form
  // doesn't insist on a nickname, so the trimmed one may be empty.
  if (joined || session.status === "cancelled")
    return <ActivityGuestRoom session={session} nickname={nickname.trim()} onLeave={onLeave} />;
  return (
    <RoomFrame className="overflow-y-auto bg-aurora px-4">
      <Card padding="lg" className="m-auto flex w-full max-w-sm shrink-0 flex-col gap-6">
        <div className="flex flex-col items-center text-center">
          <IconTile icon={Video} tone="brand" size="lg" />
          <h1 className="mt-4 text-muted">
            {t(session.host_zumi_number ? texts.invitedBy(session.host_zumi_number) : texts.invitation)}
          </h1>
          <p className="wrap-anywhere mt-1 text-headline">{session.title || t(sessionTexts.newMeeting)}</p>
        </div>
        <Form onSubmit={join}>
          <Field label={t(texts.nickname)}>
            <Input
              value={nickname}
              maxLength={LONGEST_MEETING.nickname}
              placeholder={t(texts.guest)}
              onChange={(event) => setNickname(event.target.value)}
            />
          </Field>
          <Button type="submit" size="lg">
            {t(texts.join)}
          </Button>
          <ButtonLink to={signInPath()} variant="soft" icon={Mic}>
            {t(session.translation_enabled ? texts.translated : texts.speak)}
          </ButtonLink>
          <OrGetAppLink />
        </Form>
      </Card>
    </RoomFrame>
  );
}
