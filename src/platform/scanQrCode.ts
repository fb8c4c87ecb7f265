import decodeQR from "qr/decode.js";

const FRAME_INTERVAL_MS = 150;
/** Decoding runs on the interface thread, so a large picture is scaled down first. */
const MAX_FRAME_SIDE = 720;

function decodeFrame(video: HTMLVideoElement, context: CanvasRenderingContext2D): string | null {
  if (video.videoWidth === 0) return null;
  const { canvas } = context;
  const scale = Math.min(1, MAX_FRAME_SIDE / Math.max(video.videoWidth, video.videoHeight));
  canvas.width = video.videoWidth * scale;
  canvas.height = video.videoHeight * scale;
  context.drawImage(video, 0, 0, canvas.width, canvas.height);
  try {
    return decodeQR(context.getImageData(0, 0, canvas.width, canvas.height));
  } catch {
    // The decoder throws for every picture without a readable code.
    return null;
  }
}

/**
 * Shows the camera in `video` until it sees a QR code, and gives that code's text, or null once
 * aborted. Rejects when the camera cannot start. The camera is released in every case.
 */
export async function scanQrCode(video: HTMLVideoElement, signal: AbortSignal): Promise<string | null> {
  const context = document.createElement("canvas").getContext("2d", { willReadFrequently: true });
  if (!context || !navigator.mediaDevices) throw new Error("This browser gives no camera");

  const camera = await navigator.mediaDevices.getUserMedia({ video: { facingMode: "environment" } });
  const release = () => {
    for (const track of camera.getTracks()) track.stop();
  };
  signal.addEventListener("abort", release);
  try {
    if (signal.aborted) return null;
    video.srcObject = camera;
    await video.play();
    while (!signal.aborted) {
      const text = decodeFrame(video, context);
      if (text !== null) return text;
      await new Promise((resolve) => setTimeout(resolve, FRAME_INTERVAL_MS));
    }
    return null;
  } finally {
    release();
  }
}
