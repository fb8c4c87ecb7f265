/*
 * Assembles the demo meeting from a top bar, a grid of made-up participants, an optional side
 * panel and the control bar. The room holds the state that its parts have in common: the open
 * panel, the shared sample and the raised hand. The controls change that state through callbacks,
 * and the tiles, the sharing notice and the panel are drawn from it. Leaving is left to the
 * caller, from the top bar and the control bar alike.
 */
import { type ReactNode, useState } from "react";
import { useElapsedSeconds } from "@/core/async/useElapsedSeconds";
import { formatHhMmSs } from "@/core/format/durations";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { RoomBar, RoomFrame } from "../room/RoomFrame";
import { VideoGrid } from "../room/VideoGrid";
import { DemoControls, type Sample } from "./DemoControls";
import { DEMO_PANELS, DemoPanel, type Panel } from "./DemoPanel";
import { DemoTile } from "./DemoTile";
import { DEMO_MEETING_PARTICIPANTS } from "./demoData";

/**
 * Used just for the head count in the bar: with the twelve demo participants it reads "12/50".
 */
const CAPACITY = 50;

/**
 * A component of its own, so that the ticking re-renders this text and not the whole room.
 */
function Clock() {
  // The function is passed uncalled, so React calls it on mount and keeps the result. A fresh time
  // on each render would hold the clock near zero.
  const [openedAt] = useState(Date.now);
  const seconds = useElapsedSeconds(openedAt);
  return <span className="text-muted text-sm tabular-nums max-sm:mr-auto">{formatHhMmSs(seconds)}</span>;
}

/**
 * The banner is an element made by the caller, placed above the bar, so the room needs to know
 * nothing about sign-up or dismissal.
 */
interface GuestMeetingRoomProps {
  title: string;
  guestName: string;
  banner: ReactNode;
  onLeave: () => void;
}

/** A meeting to look at: its people are made up, and its controls work only on the screen. */
export function GuestMeetingRoom({ title, guestName, banner, onLeave }: GuestMeetingRoomProps) {
  // Holds an entry of DEMO_PANELS itself, and null when closed. Pressing the button of the open
  // panel closes it; pressing another switches, so at most one is open.
  const [panel, setPanel] = useState<Panel | null>(null);
  // Choosing a second sample replaces the first, and null removes the notice. The share button's
  // look follows from the same value.
  const [shared, setShared] = useState<Sample | null>(null);
  // Kept here because the control bar changes it and the grid shows it, on the tile whose
  // participant has isMe set.
  const [handRaised, setHandRaised] = useState(false);

  return (
    <RoomFrame>
      {banner}
      <RoomBar
        t={({ zh }) => zh}
        title={title}
        headCount={`${DEMO_MEETING_PARTICIPANTS.length}/${CAPACITY}`}
        onLeave={onLeave}
      >
        <Badge variant="accent">
          <span className="max-w-28 truncate">访客 · {guestName}</span>
        </Badge>
        <Clock />
        {DEMO_PANELS.map((each) => (
          <IconButton
            key={each.title}
            label={each.title}
            icon={each.icon}
            size="sm"
            variant={each === panel ? "soft" : "secondary"}
            aria-pressed={each === panel}
            onClick={() => setPanel(each === panel ? null : each)}
          />
        ))}
      </RoomBar>
      {shared && (
        <Alert
          variant="accent"
          icon={shared.icon}
          className="mx-3 mb-2"
          action={
            <Button variant="link" size="sm" onClick={() => setShared(null)}>
              停止共享
            </Button>
          }
        >
          <p className="font-medium">正在共享 · {shared.type}</p>
          {shared.file}
        </Alert>
      )}
      <div className="relative flex min-h-0 flex-1">
        <VideoGrid>
          {DEMO_MEETING_PARTICIPANTS.map((participant) => (
            <DemoTile
              key={participant.id}
              participant={participant}
              handRaised={handRaised && participant.isMe}
            />
          ))}
        </VideoGrid>
        {panel && <DemoPanel panel={panel} onClose={() => setPanel(null)} />}
      </div>
      <p className="mx-3 mt-2 rounded-control bg-fill px-3 py-2 text-center text-muted text-xs">
        <span className="font-medium text-accent">AI 同传字幕:</span> 即将启用 · 你说 ZH，对方看 EN
      </p>
      <DemoControls
        isSharing={shared !== null}
        onShare={setShared}
        handRaised={handRaised}
        onHandChange={setHandRaised}
        onEnd={onLeave}
      />
    </RoomFrame>
  );
}
