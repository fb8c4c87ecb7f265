/*
 * Draws a portrait cover on a canvas that is never put on the page: a gradient, three centred
 * lines of text and the QR code of the invite link. A failure gives null instead of an error, so
 * the publish goes on without a cover.
 */
import { WEB_APP_ORIGIN } from "@/core/settings";
import { qrShape } from "@/platform/qrShape";

const [WIDTH, HEIGHT, QR_SIZE] = [720, 1280, 480];

/** A cover that invites the viewer to join, as a PNG data address. Null when it cannot be drawn. */
export function buildCoverWithQR(inviteLink: string, tagline: string): string | null {
  try {
    const canvas = Object.assign(document.createElement("canvas"), { width: WIDTH, height: HEIGHT });
    const pen = canvas.getContext("2d");
    if (!pen) return null;

    const gradient = pen.createLinearGradient(0, 0, WIDTH, HEIGHT);
    gradient.addColorStop(0, "#ec4899");
    gradient.addColorStop(1, "#8b5cf6");
    pen.fillStyle = gradient;
    pen.fillRect(0, 0, WIDTH, HEIGHT);

    pen.fillStyle = "#fff";
    pen.textAlign = "center";
    for (const [text, font, y] of [
      ["Zumi Chat", "bold 60px sans-serif", 200],
      [tagline, "30px sans-serif", 260],
      [new URL(WEB_APP_ORIGIN).host, "28px sans-serif", 920],
    ] as const) {
      pen.font = font;
      pen.fillText(text, WIDTH / 2, y);
    }

    const { side, path } = qrShape(inviteLink);
    // The two added units leave a white margin one module wide on each side. With 25 modules a
    // unit is 480 / 27, about 17.8 pixels.
    const unit = QR_SIZE / (side + 2);
    // The left edge of 120 is (720 - 480) / 2, which centres the square. It is filled before the
    // transform, while coordinates are still pixels.
    pen.fillRect(120, 380, QR_SIZE, QR_SIZE);
    // From here on one unit is one module, and the origin lies just inside the margin.
    pen.setTransform(unit, 0, 0, unit, 120 + unit, 380 + unit);
    pen.fillStyle = "#000";
    pen.fill(new Path2D(path));
    return canvas.toDataURL("image/png");
  } catch (error) {
    console.warn("[publishing/shortVideo] drawing the cover failed:", error);
    return null;
  }
}
