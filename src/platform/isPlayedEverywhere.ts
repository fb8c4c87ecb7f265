import { boxesIn, boxesOfFile } from "./metadata/boxes";
import { bytesOf, textAt } from "./metadata/bytes";
import { kindOfTrack } from "./metadata/movie";
import { tablesOf } from "./metadata/trackContent";

/** H.264, VP8, VP9 and AV1. An iPhone records H.265, of which many browsers show nothing. */
const PLAYED = ["avc1", "avc3", "vp08", "vp09", "av01"];

/** What the picture of an MP4 or MOV file is encoded with. "" for one that was cut off, undefined for other files. */
async function codecOf(file: Blob): Promise<string | undefined> {
  const boxes = await boxesOfFile(file);
  const find = (wanted: string) => boxes.find(({ type }) => type === wanted);
  const header = find("moov");
  // A box that ends after the file is not among them. Pictures such as HEIC begin alike.
  if (file.type.startsWith("video/") && find("ftyp") && !(header && find("mdat"))) return "";
  if (!header) return;
  const movie = await bytesOf(file.slice(header.body, header.end));
  const track = boxesIn(movie).find((box) => box.type === "trak" && kindOfTrack(movie, box) === "vide");
  const formats = track && tablesOf(movie, track).find(({ type }) => type === "stsd");
  return formats && textAt(movie, formats.body + 12);
}

/** Whether others can watch a video. This device's own opinion would not do, as it may play what it has recorded. */
export async function isPlayedEverywhere(file: Blob): Promise<boolean> {
  const codec = await codecOf(file);
  return codec === undefined || PLAYED.includes(codec);
}
