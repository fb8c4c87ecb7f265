const LONGEST_RECORDING_MS = 60_000;
const PREFERRED_TYPES = ["video/webm;codecs=vp9,opus", "video/webm"];

export interface Recording {
  startedAt: number;
  stop(): void;
}

/** Records until it is stopped, the camera is off or the greatest length is reached, and then hands over the video. */
export function startRecording(camera: MediaStream, onRecorded: (video: Blob) => void): Recording {
  const recorder = new MediaRecorder(camera, {
    mimeType: PREFERRED_TYPES.find((type) => MediaRecorder.isTypeSupported(type)),
  });
  const pieces: Blob[] = [];
  recorder.ondataavailable = ({ data }) => data.size > 0 && pieces.push(data);
  recorder.onstop = () => onRecorded(new Blob(pieces, { type: pieces[0]?.type || "video/webm" }));
  const hasFootage = new Promise((resolve) => recorder.addEventListener("start", resolve));
  recorder.start();

  const limit = setTimeout(stop, LONGEST_RECORDING_MS);
  function stop() {
    clearTimeout(limit);
    if (recorder.state !== "inactive") recorder.stop();
  }
  return {
    startedAt: Date.now(),
    // A slow device takes a moment for its first frame, and a file without one cannot be played.
    stop: () => void hasFootage.then(stop),
  };
}
