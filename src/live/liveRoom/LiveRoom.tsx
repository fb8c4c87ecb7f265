/*
 * Picks what a visitor to a room's address sees: a loading state, a notice that the room does not
 * exist, the live room, or its end. The row from useLiveRoom decides, and since that query also
 * follows changes of the row, a room that ends while the page is open moves from OnAir to the
 * ended view without navigation. The host then gets LiveSummary, anybody else EndedNotice.
 */
import { ArrowLeft } from "lucide-react";
import { useParams } from "react-router";
import { useAuthReady } from "@/core/auth/session";
import { LIVE_LIST_PATH, type LiveRoomRecord } from "@/core/live/liveRoom";
import { RoomFrame } from "@/meetings/room/RoomFrame";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { IconButton } from "@/ui/actions/IconButton";
import { LoadingState } from "@/ui/frame/LoadingState";
import { QueryView } from "@/ui/frame/QueryView";
import { useGoBack } from "@/ui/frame/useGoBack";
import { LiveNotice } from "../liveSummary/LiveNotice";
import { LiveSummary } from "../liveSummary/LiveSummary";
import { useTip } from "../liveTips/useTip";
import { OnAir } from "./OnAir";
import { useHost } from "./useHost";
import { useLiveRoom } from "./useLiveRoom";

/** The row says who the host is. A link's "?role=host" decides nothing. */
export default function LiveRoom() {
  const { roomId = "" } = useParams();
  // Until the session is known, the room's data is withheld from QueryView. Otherwise a host would
  // pass for a visitor for a moment, with a null user id.
  const { isReady, user } = useAuthReady();
  const query = useLiveRoom(roomId);
  const goBack = useGoBack(LIVE_LIST_PATH);
  // Null for a visitor, which equals no host's id, so a visitor is never treated as the host.
  const userId = user?.id ?? null;

  return (
    <QueryView
      query={isReady ? query : { ...query, data: undefined }}
      frame={(state) => (
        <RoomFrame className="overflow-y-auto bg-aurora">
          <IconButton label="返回" icon={ArrowLeft} className="mt-1 ml-1 shrink-0 text-fg" onClick={goBack} />
          {state}
        </RoomFrame>
      )}
      loading={<LoadingState label="正在连接直播…" />}
      empty={
        <LiveNotice emoji="📭" title="直播间不存在" description="这个直播可能已被删除或链接错误">
          <ButtonLink to={LIVE_LIST_PATH}>返回直播列表</ButtonLink>
        </LiveNotice>
      }
    >
      {(room) =>
        room.status === "live" ? (
          <OnAir key={room.id} room={room} userId={userId} />
        ) : (
          <RoomFrame className="overflow-y-auto bg-aurora">
            {userId === room.host_user_id ? <LiveSummary room={room} /> : <EndedNotice room={room} />}
          </RoomFrame>
        )
      }
    </QueryView>
  );
}

function EndedNotice({ room }: { room: LiveRoomRecord }) {
  // Shares its query key with OnAir, so a name read there less than a minute ago is not fetched
  // again.
  const host = useHost(room);
  useTip("zh");
  return (
    <LiveNotice emoji="🎬" title="直播已结束" description={`${host.name} 的直播已经结束`}>
      <ButtonLink to={LIVE_LIST_PATH}>看看其他直播</ButtonLink>
    </LiveNotice>
  );
}
