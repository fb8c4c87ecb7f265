import { mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { Refusal } from "../supabase/functions/_shared/Refusal.ts";
import { type FfmpegOptions, gaveUp, runFfmpeg } from "./ffmpeg.ts";
import { LIST_PACKETS, readTracks, type Track } from "./tracks.ts";

export const MAX_SECONDS = 600;
const MAX_PIXELS = 4096 * 2304;
const MAX_RESULT_BYTES = 200 * 1024 * 1024;

/** Only formats that hold their own data: a playlist would have ffmpeg open whatever it names. */
const KINDS = {
  video: { formats: "mov,matroska", track: "video" },
  sound: { formats: "mp3,wav,ogg,aac,mov,matroska", track: "audio" },
  picture: { formats: "png_pipe,jpeg_pipe", track: "video" },
} as const;

/** A file that was found to be what it should. `args` open it. */
export type Source = Track & { args: string[]; hasSound: boolean };

/** The folder in which one request's files are worked on, and which goes with the request. */
export class Workshop {
  readonly #options: FfmpegOptions;
  #files = 0;

  private constructor(options: FfmpegOptions) {
    this.#options = options;
  }

  static async open(options: Omit<FfmpegOptions, "folder">) {
    return new Workshop({ ...options, folder: await mkdtemp(join(tmpdir(), "zumi-media-")) });
  }

  /** What a user has recorded may lack its end, unless it must be `whole`. */
  async take(kind: keyof typeof KINDS, file: Blob, { whole = false } = {}): Promise<Source> {
    const name = `source-${this.#files++}`;
    await writeFile(join(this.#options.folder, name), file.stream());
    const args = [
      ...["-protocol_whitelist", "file", "-format_whitelist", KINDS[kind].formats],
      ...["-max_pixels", String(MAX_PIXELS), "-i", name],
    ];
    const reading = [...(whole ? ["-xerror"] : []), ...args, ...LIST_PACKETS];
    const listing = await runFfmpeg(reading, this.#options).catch((error) => {
      if (gaveUp(error)) return "";
      throw error;
    });
    const tracks = readTracks(listing);
    const track = tracks.find(({ type }) => type === KINDS[kind].track);
    // H.264 takes only even sides, and nothing is left of a single row or column.
    if (!track || (kind === "video" && Math.min(track.width, track.height) < 2))
      throw new Refusal(`not_a_${kind}`, `The file is not a ${kind} that can be read.`);
    // "-max_pixels" guards only the decoder, and a mix copies its picture.
    if (track.width * track.height > MAX_PIXELS) throw tooLarge();
    refuseIfTooLong(track.seconds);
    return { ...track, args, hasSound: tracks.some(({ type }) => type === "audio") };
  }

  async render(args: string[], result: { name: string; type: string }): Promise<Blob> {
    // The sources' metadata, such as the place of a recording, is left behind.
    await runFfmpeg(
      [...args, "-map_metadata", "-1", "-fs", String(MAX_RESULT_BYTES), result.name],
      this.#options,
    );
    const bytes = await readFile(join(this.#options.folder, result.name));
    if (bytes.length >= MAX_RESULT_BYTES) throw tooLarge();
    return new Blob([bytes], { type: result.type });
  }

  [Symbol.asyncDispose]() {
    return rm(this.#options.folder, { recursive: true, force: true });
  }
}

export const tooLarge = () => new Refusal("media_too_large", "The media is too large.");

export function refuseIfTooLong(seconds: number) {
  if (seconds > MAX_SECONDS)
    throw new Refusal("media_too_long", `Media may last ${MAX_SECONDS / 60} minutes at most.`);
}
