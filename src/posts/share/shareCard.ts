/*
 * Paints a share card on an off-screen canvas and exports it as a PNG. The steps share one drawing
 * context and run in order, since later ones paint over earlier ones: background, picture, texts,
 * QR code. A picture that cannot be loaded costs only the picture, while any other error ends in
 * null for the caller to report.
 */
import { pickText } from "@/core/language/text";
import { qrShape } from "@/platform/qrShape";
import type { SharePayload } from "./sharePayload";
import { textRule, texts } from "./texts";

const WIDTH = 1080;
const HEIGHT = 1350;
const MARGIN = 60;
/**
 * The width is what the margins leave: 1080 - 2 * 60 = 960.
 */
const PICTURE = { width: 960, height: 880 };
const QR = { side: 240, border: 12 };
/**
 * The first baseline is 60 + 880 + 70 = 1010 and the second 1064. The QR code's white border
 * begins at x = 768 and y = 1038, beside the second line, so titles must end before it: 60 + 680 =
 * 740.
 */
const TITLE = { baseline: MARGIN + PICTURE.height + 70, width: 680, lineHeight: 54, lines: 2 };

type Canvas = CanvasRenderingContext2D;

/** Loaded without credentials, so that the canvas may still be exported. */
async function loadCanvasImage(address: string): Promise<HTMLImageElement> {
  // crossOrigin is assigned before src, because setting src starts the request and the mode must
  // be known by then.
  const image = Object.assign(new Image(), { crossOrigin: "anonymous", src: address });
  await image.decode();
  return image;
}

async function drawPicture(canvas: Canvas, address: SharePayload["image"]) {
  const box = new Path2D();
  box.rect(MARGIN, MARGIN, PICTURE.width, PICTURE.height);
  canvas.fillStyle = "#0b1220";
  canvas.fill(box);

  // A missing address or a failed load leaves the dark box empty, and the rest of the card is
  // still drawn.
  const image = address && (await loadCanvasImage(address).catch(() => null));
  if (!image) return;
  // The larger ratio makes the picture cover the box. One of 1920 x 1080 gives max(0.5, 0.815), so
  // it is drawn about 1564 x 880, centered, and the clip cuts off its sides.
  const scale = Math.max(PICTURE.width / image.width, PICTURE.height / image.height);
  const [width, height] = [image.width * scale, image.height * scale];
  canvas.save();
  canvas.clip(box);
  canvas.drawImage(
    image,
    MARGIN + (PICTURE.width - width) / 2,
    MARGIN + (PICTURE.height - height) / 2,
    width,
    height,
  );
  canvas.restore();
}

/** Breaks at blanks, and between Chinese or Japanese characters, which are written without any. */
function wrapCanvasText(canvas: Canvas, text: string, maxWidth: number): string[] {
  const lines: string[] = [];
  let line = "";
  // The capturing group makes split keep the separators, so blanks and single characters come back
  // as pieces. Punctuation stays attached to the character before it and cannot start a line.
  for (const piece of text.split(/(\s+|[\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}]\p{P}*)/u)) {
    if (line && canvas.measureText(line + piece).width > maxWidth) {
      lines.push(line);
      line = piece;
    } else line += piece;
  }
  return [...lines, line].map((each) => each.trim()).filter(Boolean);
}

function drawTexts(canvas: Canvas, title: string, lang: string, zumiNumber: string | null) {
  canvas.fillStyle = "#fff";
  canvas.font = "600 44px system-ui, -apple-system, 'PingFang SC', sans-serif";
  for (const [index, line] of wrapCanvasText(canvas, title, TITLE.width).slice(0, TITLE.lines).entries()) {
    canvas.fillText(line, MARGIN, TITLE.baseline + index * TITLE.lineHeight);
  }

  canvas.font = "700 38px ui-monospace, monospace";
  if (zumiNumber) canvas.fillText(`Zumi · ${zumiNumber}`, MARGIN, HEIGHT - MARGIN - 30);

  canvas.fillStyle = "#94a3b8";
  canvas.font = "500 26px system-ui, sans-serif";
  canvas.fillText(pickText(texts.cardCaption, textRule, lang), MARGIN, HEIGHT - MARGIN - 80);
}

function drawQrCode(canvas: Canvas, link: string) {
  const { side, path } = qrShape(link);
  canvas.save();
  canvas.translate(WIDTH - MARGIN - QR.side, HEIGHT - MARGIN - QR.side);
  canvas.fillStyle = "#fff";
  canvas.fillRect(-QR.border, -QR.border, QR.side + 2 * QR.border, QR.side + 2 * QR.border);
  // From here on, lengths count in the code's own units: with a side of 30, each unit is 8 pixels
  // wide.
  canvas.scale(QR.side / side, QR.side / side);
  canvas.fillStyle = "#000";
  canvas.fill(new Path2D(path));
  canvas.restore();
}

/** The PNG that stands for a link where only pictures travel. Null when it cannot be drawn. */
export async function buildShareCard(
  payload: SharePayload,
  lang: string,
  zumiNumber: string | null,
): Promise<Blob | null> {
  try {
    const element = Object.assign(document.createElement("canvas"), { width: WIDTH, height: HEIGHT });
    const canvas = element.getContext("2d");
    if (!canvas) return null;

    const background = canvas.createLinearGradient(0, 0, 0, HEIGHT);
    background.addColorStop(0, "#0f172a");
    background.addColorStop(1, "#1e293b");
    canvas.fillStyle = background;
    canvas.fillRect(0, 0, WIDTH, HEIGHT);

    await drawPicture(canvas, payload.image);
    drawTexts(canvas, payload.title, lang, zumiNumber);
    drawQrCode(canvas, payload.url);
    // The await keeps a refused export inside this try; returning the bare promise would let its
    // rejection pass the catch.
    return await new Promise((resolve) => element.toBlob(resolve, "image/png", 0.95));
  } catch (error) {
    console.warn("[posts/share] drawing the card failed:", error);
    return null;
  }
}
