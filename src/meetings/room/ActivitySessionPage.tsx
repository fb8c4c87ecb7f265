import { useParams } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { useNavigate } from "@/ui/frame/useNavigate";
import { ActivityGuestEntry } from "../guestRoom/ActivityGuestEntry";
import { detailsPath } from "../session/paths";
import { ActivityMemberRoom } from "./ActivityMemberRoom";
import { ActivityStateCard } from "./ActivityStateCard";
import { textRule, texts } from "./texts";

export default function ActivitySessionPage() {
  const t = useText(textRule);
  const navigate = useNavigate();
  const { sessionId = "" } = useParams();
  const { isReady, user } = useAuthReady();
  // Going back from there must not put the user on air again.
  const leaveFor = (path: string) => () => void navigate(path, { replace: true });

  if (!isReady) return <ActivityStateCard title={t(texts.preparing)} />;
  if (!user) return <ActivityGuestEntry key={sessionId} sessionId={sessionId} onLeave={leaveFor("/home")} />;
  return (
    <ActivityMemberRoom
      key={sessionId + user.id}
      sessionId={sessionId}
      userId={user.id}
      onLeave={leaveFor(detailsPath(sessionId))}
    />
  );
}
