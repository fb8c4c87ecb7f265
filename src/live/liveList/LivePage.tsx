import { useQuery } from "@tanstack/react-query";
import { CalendarClock, Radio } from "lucide-react";
import { useEffect, useState } from "react";
import { coalesce } from "@/core/async/coalesce";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { liveRoomPath } from "@/core/live/liveRoom";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { Button } from "@/ui/actions/Button";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { roomsOnAirQuery } from "./api";
import { GoLiveSheet } from "./GoLiveSheet";
import { LiveCard } from "./LiveCard";
import { LiveRoomHostMenu } from "./LiveRoomHostMenu";
import { LIVE_CARD_GRADIENTS, SAMPLE_LIVE_STREAMS } from "./samples";
import { textRule, texts } from "./texts";

const RELOAD_DELAY_MS = 1000;
const CARD_GRID = "grid grid-cols-2 gap-3 sm:grid-cols-[repeat(auto-fill,minmax(13rem,1fr))]";

function useRoomsOnAir() {
  const [reload] = useState(() => coalesce(() => reloadQueries(roomsOnAirQuery.queryKey), RELOAD_DELAY_MS));
  useEffect(() => reload.cancel, [reload]);
  useRealtime("live_rooms_feed", {
    // Not of every change: a busy room's viewer number would be told to everybody who is looking.
    feeds: [
      onRows({ table: "live_rooms", event: "INSERT" }, reload.request),
      onRows({ table: "live_rooms", event: "UPDATE", filter: "status=eq.ended" }, reload.request),
      onRows({ table: "live_rooms", event: "DELETE" }, reload.request),
    ],
    onSync: reload.request,
  });
  return useQuery(roomsOnAirQuery);
}

export default function LivePage() {
  const { accountId } = useAuthReady();
  const askToSignIn = useAskToSignIn();
  const t = useText(textRule);
  const [goingLive, setGoingLive] = useState(false);
  const query = useRoomsOnAir();

  return (
    <Page
      title="直播"
      width="wide"
      actions={
        <Button
          variant="brand"
          size="sm"
          icon={Radio}
          // A visitor is told before the sheet, behind which the toast's sign-in could not be pressed.
          onClick={() => (accountId ? setGoingLive(true) : askToSignIn("请先登录"))}
        >
          我要开播
        </Button>
      }
    >
      <ListGroup>
        <ListRow
          to="/home/livestream"
          icon={CalendarClock}
          title={t(texts.scheduled)}
          description={t(texts.scheduledHint)}
        />
      </ListGroup>
      <QueryView query={query} empty={<Samples />}>
        {(rooms) => (
          <ul className={CARD_GRID}>
            {rooms.map((room, position) => (
              <LiveCard
                key={room.id}
                room={room}
                gradient={LIVE_CARD_GRADIENTS[position % LIVE_CARD_GRADIENTS.length]}
                to={liveRoomPath(room.id)}
                menu={room.host_user_id === accountId && <LiveRoomHostMenu roomId={room.id} />}
              />
            ))}
          </ul>
        )}
      </QueryView>
      <GoLiveSheet open={goingLive} onOpenChange={setGoingLive} />
    </Page>
  );
}

function Samples() {
  return (
    <>
      <p className="text-center text-muted text-sm">
        ✨ 示例直播 — 点击底部{" "}
        <span className="inline-grid size-5 place-items-center rounded-full bg-accent text-white text-xs">
          +
        </span>{" "}
        开始你自己的
      </p>
      <ul className={CARD_GRID}>
        {SAMPLE_LIVE_STREAMS.map(({ id, ...card }) => (
          <LiveCard key={id} {...card} />
        ))}
      </ul>
    </>
  );
}
