/*
 * A video player with its own controls, laid over a plain video element. The element holds the
 * real state: the controls change it through set or toggle, its events call follow, and follow
 * copies the result into React. The state is never set ahead of the element, so the controls show
 * what playback does and not what was asked of it.
 */
import { clsx } from "clsx";
import { Pause, Play, Volume2, VolumeX } from "lucide-react";
import { type SyntheticEvent, useEffect, useRef, useState } from "react";
import { formatMSs } from "@/core/format/durations";
import { IconButton } from "@/ui/actions/IconButton";
import { Slider } from "@/ui/forms/Slider";

interface TaskVideoPlayerProps {
  src: string;
  poster?: string;
  className?: string;
  /**
   * Both callbacks come from the element's own events, so they also tell of a start or stop that
   * the browser caused.
   */
  onPlay?: () => void;
  onPause?: () => void;
}

/**
 * Shows the slider's knob only while the player is hovered or something in it has focus. Both
 * depend on the "group" class of the outer div.
 */
const KNOB_ON_HOVER =
  "[&_[role=slider]]:size-3.5 [&_[role=slider]]:opacity-0 group-focus-within:[&_[role=slider]]:opacity-100 group-hover:[&_[role=slider]]:opacity-100";

/**
 * A video's duration is NaN until its metadata has loaded, and Infinity for an endless stream.
 * Both become 0 here, and the seek slider then takes 1 as its maximum.
 */
const stateOf = ({ currentTime, duration, paused, muted, volume }: HTMLVideoElement) => ({
  currentTime,
  duration: Number.isFinite(duration) ? duration : 0,
  paused,
  muted,
  volume,
});

export function TaskVideoPlayer({ src, poster, className, onPlay, onPause }: TaskVideoPlayerProps) {
  const video = useRef<HTMLVideoElement>(null);
  const [{ currentTime, duration, paused, muted, volume }, setState] = useState({
    currentTime: 0,
    duration: 0,
    paused: true,
    muted: false,
    volume: 1,
  });

  const follow = ({ currentTarget }: SyntheticEvent<HTMLVideoElement>) => setState(stateOf(currentTarget));

  // A clip from the browser's cache may tell its length before the page is drawn, which React does not pass on.
  useEffect(() => {
    if (video.current) setState(stateOf(video.current));
  }, []);

  // Writes to the element alone. The new values come back through its events: a seek by
  // onTimeUpdate, sound by onVolumeChange. The volume slider sends volume and muted together, so
  // dragging a muted clip up to 0.5 unmutes it, while a muted clip left at 0 stays muted.
  function set(change: Partial<Pick<HTMLVideoElement, "currentTime" | "muted" | "volume">>) {
    if (video.current) Object.assign(video.current, change);
  }

  // play() returns a promise that rejects when, for instance, the browser forbids playback or a
  // pause comes before it has begun. The catch keeps that from becoming an unhandled rejection.
  function toggle() {
    if (paused)
      video.current?.play().catch((error) => console.warn("[studio/review] playing failed:", error));
    else video.current?.pause();
  }

  return (
    <div className={clsx("dark group relative overflow-hidden rounded-card bg-black text-fg", className)}>
      {/* biome-ignore lint/a11y/useMediaCaption: a generated clip has no captions */}
      <video
        ref={video}
        src={src}
        poster={poster}
        playsInline
        className="absolute size-full object-contain"
        onClick={toggle}
        onTimeUpdate={follow}
        onLoadedMetadata={follow}
        onVolumeChange={follow}
        onPlay={(event) => {
          follow(event);
          onPlay?.();
        }}
        onPause={(event) => {
          // The browser also fires this event when the clip reaches its end, which is how the
          // parent hears of it: there is no separate handler for the end.
          follow(event);
          onPause?.();
        }}
      />
      <div className="absolute inset-x-0 bottom-0 flex items-center gap-1 bg-linear-to-t from-black/85 to-transparent pt-3 pr-3">
        <IconButton label={paused ? "Play" : "Pause"} icon={paused ? Play : Pause} onClick={toggle} />
        <Slider
          label="Seek"
          className={clsx("min-w-0 flex-1", KNOB_ON_HOVER)}
          value={currentTime}
          max={duration || 1}
          step={0.1}
          onValueChange={(time) => set({ currentTime: time })}
        />
        <span className="shrink-0 pl-2 text-xs tabular-nums">
          {formatMSs(currentTime)} / {formatMSs(duration)}
        </span>
        <IconButton
          label={muted ? "Unmute" : "Mute"}
          icon={muted || volume === 0 ? VolumeX : Volume2}
          onClick={() => set({ muted: !muted })}
        />
        <Slider
          label="Volume"
          className={clsx("w-12 shrink-0", KNOB_ON_HOVER)}
          value={muted ? 0 : volume}
          max={1}
          step={0.05}
          onValueChange={(level) => set({ volume: level, muted: muted && level === 0 })}
        />
      </div>
    </div>
  );
}
