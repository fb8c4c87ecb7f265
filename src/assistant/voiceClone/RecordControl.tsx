import { clsx } from "clsx";
import { Check, Mic, Square } from "lucide-react";
import { VOICE_SAMPLE_SECONDS } from "./SampleRecorder";

const DISC = "relative grid size-28 place-items-center rounded-full";

interface RecordControlProps {
  phase: "idle" | "recording" | "done";
  seconds: number;
  onStart: () => void;
  onStop: () => void;
}

/** The record button, inside a ring that fills as the time runs. */
export function RecordControl({ phase, seconds, onStart, onStop }: RecordControlProps) {
  const recording = phase === "recording";
  return (
    <div className="relative grid size-40 place-items-center">
      <svg
        aria-hidden="true"
        viewBox="0 0 160 160"
        fill="none"
        strokeWidth="5"
        className="absolute inset-0 -rotate-90"
      >
        <circle cx="80" cy="80" r="70" className="stroke-fill-strong" />
        {recording && (
          <circle
            cx="80"
            cy="80"
            r="70"
            stroke="currentColor"
            strokeLinecap="round"
            pathLength={VOICE_SAMPLE_SECONDS}
            strokeDasharray={VOICE_SAMPLE_SECONDS}
            strokeDashoffset={VOICE_SAMPLE_SECONDS - seconds}
            className="text-danger transition-[stroke-dashoffset] duration-1000 ease-linear"
          />
        )}
      </svg>
      {phase === "done" ? (
        <span className={clsx(DISC, "bg-fill-strong text-success")}>
          <Check aria-hidden className="size-10" />
        </span>
      ) : (
        <button
          type="button"
          aria-label={recording ? "Stop recording" : "Start recording"}
          onClick={recording ? onStop : onStart}
          className={clsx(
            DISC,
            "bg-danger text-white shadow-float transition active:scale-95",
            recording && "animate-pulse",
          )}
        >
          {recording ? (
            <Square aria-hidden className="size-8 fill-current" />
          ) : (
            <Mic aria-hidden className="size-10" />
          )}
        </button>
      )}
    </div>
  );
}
