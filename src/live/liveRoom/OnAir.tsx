/*
 * Runs a room while it is live, for its host, a signed-in viewer or a visitor. The role derived
 * from the user id goes to useBroadcast, which joins or leaves the channel as role and hasLeft
 * change, and gives back the picture and phase that the layout draws. A viewer's presence and tips
 * follow from that phase. Two flags, isEnding and talksElsewhere, take the host off the air while
 * the page stays mounted, and goOn clears both. Ending for a summary stores the ended row, at
 * which LiveRoom puts the summary in place of this component.
 */
import { useQuery } from "@tanstack/react-query";
import { Heart, MessageCircle } from "lucide-react";
import { useEffect, useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import type { LiveRoomRecord } from "@/core/live/liveRoom";
import { useIsLeaving } from "@/core/navigation/useIsLeaving";
import { useVisit } from "@/core/onAir/visit";
import { RoomFrame } from "@/meetings/room/RoomFrame";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Alert } from "@/ui/content/Alert";
import { useNavigate } from "@/ui/frame/useNavigate";
import { confirm } from "@/ui/overlays/confirm";
import { ToastShelf } from "@/ui/overlays/ToastShelf";
import { LiveTipButton } from "../liveTips/LiveTipButton";
import { endLiveRoom, hostContestantQuery } from "./api";
import { CommentField } from "./CommentField";
import { CommentStream } from "./CommentStream";
import { DeviceSwitches } from "./DeviceSwitches";
import { LiveHeader } from "./LiveHeader";
import { LivePicture, NoPicture, onAirElsewhere } from "./LivePicture";
import { TipBanner } from "./TipBanner";
import { useBroadcast } from "./useBroadcast";
import { useHost } from "./useHost";
import { storeRoom } from "./useLiveRoom";
import { usePresence } from "./usePresence";
import { VoteButton } from "./VoteButton";

const ending = {
  question: { en: "End the broadcast?", zh: "结束直播？" },
  isFinal: {
    en: "It ends for everybody, and cannot be resumed.",
    zh: "所有观众都将退出，本场直播无法继续。",
  },
  confirm: { en: "End broadcast", zh: "结束直播" },
};

/** A room while it is live. The channel, the devices and the viewer's presence go with this component. */
export function OnAir({ room, userId }: { room: LiveRoomRecord; userId: string | null }) {
  const t = useText("zhAndTw");
  const navigate = useNavigate();
  const isHost = userId === room.host_user_id;
  const isViewer = userId !== null && !isHost;
  const host = useHost(room);
  // Null for a visitor. With user id null, isHost and isViewer are both false, so the role below
  // is null and useBroadcast opens no connection.
  const viewerRole = isViewer ? "audience" : null;
  const visit = useVisit(room.id);
  /** The host is off the air from the press on: the reply may be long in coming, or never come. */
  const [isEnding, setEnding] = useState(false);
  // Set in onGiveWay. Unlike isEnding it involves no request, so the host can go on at once.
  const [talksElsewhere, setTalksElsewhere] = useState(false);
  // A call in this tab hides the page, and the show goes on after it.
  useEffect(() => () => setTalksElsewhere(false), []);
  // Feeds hasLeft below. Turning true runs the cleanup in useBroadcast, which leaves the channel;
  // turning false lets it join again with a new client.
  const isOffAir = isEnding || talksElsewhere;
  // In hasLeft, useIsLeaving stands before the "||" because a hook must run in every render. The
  // other way round, it would be skipped while isOffAir is true.
  const { broadcast, picture, own, isOnAirElsewhere, retry } = useBroadcast({
    channel: room.agora_channel,
    role: isHost ? "host" : viewerRole,
    visit,
    hasLeft: useIsLeaving() || isOffAir,
    onGiveWay() {
      visit.leave();
      // useBroadcast has left the channel before it calls this, but its phase still stands as it
      // was. The flag makes it report "left".
      setTalksElsewhere(true);
    },
  });
  // The phase turns "live" only after the join has succeeded, so a viewer who cannot connect is
  // neither counted nor offered tips. Losing the connection later ends both.
  const isWatching = isViewer && broadcast.phase === "live";
  // Going from an id to null stops the heartbeat and removes the viewer's row.
  usePresence(room.id, isWatching ? userId : null);

  // When the check fails, the host gets tips.
  const contestant = useQuery({ ...hostContestantQuery(room.host_user_id), enabled: isViewer });
  // Waits for the check, so that the tip button does not appear and then vanish. A contestant gets
  // votes in place of tips: a contestant in data shows VoteButton, null shows LiveTipButton.
  const takesTips = isWatching && !contestant.isPending && !contestant.data;

  // A viewer's press comes straight here, the host's only after the room has been ended.
  function leaveForClip() {
    toast.info("一键出片：即将上线");
    void navigate("/home/messages");
  }

  // The request does not need `next`. It passes through mutate so that onSuccess can choose:
  // "clip" navigates away, "summary" stores the ended row.
  const end = useExclusiveMutation({
    mutationFn: (_next: "summary" | "clip") => endLiveRoom(room.id),
    onSuccess: (ended, next) => (next === "clip" ? leaveForClip() : storeRoom(room.id, ended)),
    // isEnding stays true after a failure, so the host remains off the air. As the request is no
    // longer pending, NoPicture is given goOn and the host can resume.
    onError: (error) => toast.error("结束直播失败", { description: explainFailure(error) }),
  });

  async function endBy(next: "summary" | "clip") {
    const question = { title: t(ending.question), description: t(ending.isFinal), danger: true };
    // Nothing has been touched up to here, so a host who declines is still broadcasting.
    if (!(await confirm({ ...question, confirmLabel: t(ending.confirm) }))) return;
    visit.leave();
    setEnding(true);
    end.mutate(next);
  }

  // Clears both reasons for being off the air, since either one alone would keep hasLeft true. The
  // press comes first, as in the retry of useBroadcast, whose effect asks visit.begin() when it
  // runs again.
  function goOn() {
    visit.press();
    setEnding(false);
    setTalksElsewhere(false);
  }

  // Each entry is a text or something falsy, which the filter drops. With both devices missing and
  // no second device on air this gives "无法使用麦克风 · 无法使用摄像头"; with no trouble it is empty, and no
  // alert is drawn.
  const troubles = [
    own.missing.microphone && "无法使用麦克风",
    own.missing.camera && "无法使用摄像头",
    // Whoever mutes this device is still heard by the other one. Without a picture, that stands in its place.
    picture && isOnAirElsewhere && t(onAirElsewhere),
  ]
    .filter(Boolean)
    .join(" · ");

  return (
    <RoomFrame className="relative overflow-hidden">
      <LivePicture track={picture} />
      <div className="relative mx-auto flex min-h-0 w-full max-w-page flex-1 flex-col">
        <LiveHeader room={room} isHost={isHost}>
          {isHost && (
            <Button
              variant="danger"
              size="sm"
              className="rounded-full"
              loading={end.isPending}
              onClick={() => endBy("summary")}
            >
              结束
            </Button>
          )}
          {isViewer && contestant.data && <VoteButton roomId={room.id} contestant={contestant.data} />}
        </LiveHeader>
        <ToastShelf atTop />
        {troubles && (
          // Legible on any picture.
          <div className="mx-3 mt-2 rounded-control bg-canvas/75">
            <Alert variant="warning">{troubles}</Alert>
          </div>
        )}

        <div className="relative grid min-h-0 flex-1 place-items-center overflow-y-auto p-3">
          {!picture && (
            <NoPicture
              broadcast={broadcast}
              isHeard={isHost ? own.microphone !== null : undefined}
              isOnAirElsewhere={isOnAirElsewhere}
              onGoOn={isOffAir && !end.isPending ? goOn : undefined}
              onRetry={retry}
            />
          )}
          <TipBanner roomId={room.id} />
        </div>

        <div className="relative flex min-h-0 items-end justify-between gap-3 px-3">
          <CommentStream roomId={room.id} hostId={isHost ? userId : null} />
          {takesTips && <LiveTipButton roomId={room.id} hostName={host.name} isCn />}
        </div>
        <footer className="relative flex flex-wrap items-center justify-end gap-2 px-3 pt-3 pb-safe-3">
          <CommentField room={room} userId={userId} />
          {isHost ? (
            <DeviceSwitches visit={visit} />
          ) : (
            <>
              <IconButton label="点赞" icon={Heart} variant="secondary" disabled />
              <IconButton label="消息" icon={MessageCircle} variant="secondary" disabled />
            </>
          )}
          <Button
            variant="brand"
            className="rounded-full px-3.5 text-sm"
            onClick={() => (isHost ? endBy("clip") : leaveForClip())}
          >
            一键出片
          </Button>
        </footer>
      </div>
    </RoomFrame>
  );
}
