/*
 * Shows one of three side panels, notes, chat or participants, over fixed demo data. Each panel is
 * an entry of a table that pairs a title and an icon with the component that renders its rows; the
 * caller picks an entry and passes it in. The panel supplies the heading, the close button and the
 * scrolling list, so the row components return bare list items.
 */
import { clsx } from "clsx";
import { MessageSquare, Mic, MicOff, NotebookPen, Users, Video, VideoOff, X } from "lucide-react";
import { IconButton } from "@/ui/actions/IconButton";
import { Badge } from "@/ui/content/Badge";
import { Input } from "@/ui/forms/Input";
import { DEMO_MEETING_CHAT, DEMO_MEETING_NOTES, DEMO_MEETING_PARTICIPANTS, nameOf } from "./demoData";

/**
 * Keyed by the type of a note, so a new type in the demo notes needs a tint here as well.
 */
const NOTE_TINTS = { note: "bg-fill", decision: "bg-warning-soft", action: "bg-success-soft" };

/**
 * The time is the React key, so two notes must not share one. A plain note gets no badge; a
 * decision or an action gets one beside its time.
 */
function Notes() {
  return DEMO_MEETING_NOTES.map(({ time, type, text }) => (
    <li key={time} className={clsx("rounded-control p-3", NOTE_TINTS[type])}>
      <p className="mb-1 flex items-center justify-between text-muted text-xs tabular-nums">
        {time}
        {type === "decision" && <Badge variant="warning">Decision</Badge>}
        {type === "action" && <Badge variant="success">Action</Badge>}
      </p>
      {text}
    </li>
  ));
}

function Chat() {
  return DEMO_MEETING_CHAT.map(({ id, name, time, text }) => (
    <li key={id} className="rounded-control bg-fill p-3">
      <p className="mb-1 text-muted text-xs tabular-nums">
        {name} · {time}
      </p>
      {text}
    </li>
  ));
}

function Participants() {
  // Colours an icon by its device's state: green when on, red when off.
  const deviceLook = (isOn: boolean) => clsx("size-4", isOn ? "text-success" : "text-danger");
  return DEMO_MEETING_PARTICIPANTS.map((participant) => {
    const { id, flag, langLabel, micOn, camOn } = participant;
    // The icons are bound to capitalised names because JSX takes a lowercase tag for an HTML
    // element. With micOn false and camOn true, the row shows MicOff and Video.
    const [Microphone, Camera] = [micOn ? Mic : MicOff, camOn ? Video : VideoOff];
    return (
      <li key={id} className="flex items-center gap-2.5 px-1 py-1.5">
        <span className="text-xl">{flag}</span>
        <span className="font-medium">{nameOf(participant)}</span>
        <span className="mr-auto text-muted text-xs">{langLabel}</span>
        <Microphone
          role="img"
          aria-label={micOn ? "麦克风已开" : "麦克风已关"}
          className={deviceLook(micOn)}
        />
        <Camera role="img" aria-label={camOn ? "摄像头已开" : "摄像头已关"} className={deviceLook(camOn)} />
      </li>
    );
  });
}

/**
 * Rows holds the component itself, not an element, so the panel can compare it with Chat to decide
 * whether to add the message box. Callers also compare entries by identity, so pass these objects
 * on rather than copies.
 */
export const DEMO_PANELS = [
  { title: "AI笔记", icon: NotebookPen, Rows: Notes },
  { title: "聊天", icon: MessageSquare, Rows: Chat },
  { title: "参与者", icon: Users, Rows: Participants },
];

export type Panel = (typeof DEMO_PANELS)[number];

/** Beside the grid, and over it on a phone. */
export function DemoPanel({ panel: { title, Rows }, onClose }: { panel: Panel; onClose: () => void }) {
  return (
    <section
      aria-label={title}
      className="flex animate-fade-in flex-col rounded-card border bg-raised max-sm:absolute max-sm:inset-x-3 max-sm:inset-y-0 sm:mr-3 sm:w-80"
    >
      <div className="flex items-center justify-between py-1 pr-1 pl-4">
        <h2 className="text-title">{title}</h2>
        <IconButton label="关闭面板" icon={X} onClick={onClose} />
      </div>
      <ul
        // biome-ignore lint/a11y/noNoninteractiveTabindex: a long list must scroll by keyboard too
        tabIndex={0}
        className="flex min-h-0 flex-1 flex-col gap-2 overflow-y-auto px-3 pb-3 text-sm -outline-offset-2"
      >
        <Rows />
      </ul>
      {Rows === Chat && (
        <div className="border-t p-3">
          <Input aria-label="发送消息" placeholder="发送消息..." />
        </div>
      )}
    </section>
  );
}
