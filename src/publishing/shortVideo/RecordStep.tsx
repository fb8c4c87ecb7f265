/*
 * Shows the front camera in a viewfinder and records it with one button that both starts and
 * stops. useCamera asks for the stream on mount and stops its tracks on unmount, while RecordStep
 * plays it and hands it to startRecording on a press. The finished video leaves through
 * onRecorded, and a refused camera through onNoCamera after a message.
 */
import { clsx } from "clsx";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { toast } from "sonner";
import { useElapsedSeconds } from "@/core/async/useElapsedSeconds";
import { formatMmSs } from "@/core/format/durations";
import { useText } from "@/core/language/useText";
import { type Recording, startRecording } from "./startRecording";
import { texts } from "./texts";

/**
 * The sizes are ideal, not exact, so a camera without 720 by 1280 still opens with what it has.
 * Sound is part of the same request, so a refused microphone also counts as no camera.
 */
const FRONT_CAMERA = {
  video: { facingMode: "user", width: { ideal: 720 }, height: { ideal: 1280 } },
  audio: true,
};

/** The camera, for as long as the component is shown. An answered call hides it, which also ends a recording. */
function useCamera(onRefused: () => void) {
  const [camera, setCamera] = useState<MediaStream | null>(null);
  // Gives the effect the newest callback while its dependency list stays empty. As a dependency,
  // the function made anew on each render would reopen the camera.
  const refused = useEffectEvent(onRefused);
  useEffect(() => {
    // Turns false on unmount, so an answer that comes late neither sets state nor calls the
    // parent.
    let wanted = true;
    // The async wrapper turns the error thrown where mediaDevices is missing into a rejection, and
    // catch then makes it null, just like a refusal.
    const opening = (async () => navigator.mediaDevices.getUserMedia(FRONT_CAMERA))().catch(() => null);
    void opening.then((stream) => wanted && (stream ? setCamera(stream) : refused()));
    return () => {
      wanted = false;
      // Waits for the request and not for the state, because the permission prompt may be answered
      // after unmount. That late stream is stopped too.
      void opening.then((stream) => {
        for (const track of stream?.getTracks() ?? []) track.stop();
      });
    };
  }, []);
  return camera;
}

export function RecordStep({
  onRecorded,
  onNoCamera,
}: {
  onRecorded: (video: Blob) => void;
  onNoCamera: () => void;
}) {
  const t = useText();
  const viewfinder = useRef<HTMLVideoElement>(null);
  const [recording, setRecording] = useState<Recording | null>(null);
  const seconds = useElapsedSeconds(recording?.startedAt ?? null);
  const camera = useCamera(() => {
    toast.error(t(texts.noCamera));
    onNoCamera();
  });

  // A stream goes into the srcObject property, which has no HTML attribute, so it is set by hand
  // once the camera answers.
  useEffect(() => {
    if (viewfinder.current) viewfinder.current.srcObject = camera;
  }, [camera]);

  function start() {
    // If startRecording throws, recording stays null and the button still offers a start.
    try {
      if (camera) setRecording(startRecording(camera, onRecorded));
    } catch (error) {
      console.error("[publishing/shortVideo] recording failed:", error);
      toast.error(t(texts.recordingFailed));
    }
  }

  // Only the viewfinder is mirrored, by its style, so the recorded video is not.
  return (
    <div className="flex min-h-0 flex-1 flex-col items-center gap-3">
      <div className="relative aspect-9/16 h-[min(36rem,55dvh)] min-h-56 xl:h-[40dvh] overflow-hidden rounded-sheet bg-black">
        <video ref={viewfinder} autoPlay muted playsInline className="size-full -scale-x-100 object-cover" />
        {recording && (
          <span
            role="timer"
            className="absolute top-3 left-3 flex items-center gap-1.5 rounded-full bg-danger px-2.5 py-1 font-semibold text-white text-xs tabular-nums"
          >
            <span className="size-2 animate-pulse rounded-full bg-white" />
            {formatMmSs(seconds)}
          </span>
        )}
      </div>
      <button
        type="button"
        aria-label={t(recording ? texts.stopRecording : texts.startRecording)}
        disabled={!camera}
        onClick={recording?.stop ?? start}
        className="grid size-18 shrink-0 place-items-center rounded-full border-4 border-line-strong disabled:opacity-50"
      >
        <span
          className={clsx(
            "bg-danger transition-all",
            recording ? "size-7 rounded-md" : "size-14 rounded-full",
          )}
        />
      </button>
      <p className="min-h-lh text-muted text-sm">
        {camera && t(recording ? texts.tapToStop : texts.tapToStart)}
      </p>
    </div>
  );
}
