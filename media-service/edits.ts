/*
 * Turns requests for media into ffmpeg arguments: mixing sound into a video, joining clips, moving
 * over a still picture, measuring and taking a poster. An edit first has the workshop take the
 * files it was given, which checks them and yields the arguments that open them, then passes one
 * command to render; measure ends after the first step. Filters name their inputs by number, so
 * the order in which sources are opened must match the indexes given to soundOf and musicOf. The
 * edits share no state beyond the workshop.
 */
import type { ClipRatio, MediaPort } from "../supabase/functions/_shared/ports/media.ts";
import { refuseIfTooLong, type Source, type Workshop } from "./Workshop.ts";

/**
 * The input is derived from the port's method, so a change to the port shows here as a type error.
 */
type Request<Action extends keyof MediaPort> = Parameters<MediaPort[Action]>[0];

const MP4 = { name: "result.mp4", type: "video/mp4" };
const JPEG = { name: "result.jpg", type: "image/jpeg" };

/**
 * Without a named pixel format, libx264 may keep the source's finer colour sampling, which many
 * players cannot show.
 */
const H264 = ["-c:v", "libx264", "-preset", "veryfast", "-pix_fmt", "yuv420p"];
/** With its index in front, a file plays while it is still loading. */
const STREAMABLE = ["-movflags", "+faststart"];
/**
 * Inputs differ in rate and channels, while concat needs the same sound format in all its
 * segments.
 */
const STEREO = "aformat=sample_fmts=fltp:sample_rates=44100:channel_layouts=stereo";
/** H.264 takes no odd width or height. */
const EVEN_SIDES = "scale=trunc(iw/2)*2:trunc(ih/2)*2";
const MUSIC_VOLUME = 0.3;
/** A recorded voice ends with a little silence, for which no video begins again. */
const SHORT_PAUSE = 0.3;

/**
 * The sides are even, and makeClip relies on it: it encodes a crop of this size without rounding.
 */
const CLIP_FRAMES: Record<ClipRatio, [width: number, height: number]> = {
  "16:9": [640, 360],
  "9:16": [360, 640],
  "1:1": [480, 480],
  "4:3": [560, 420],
  "3:4": [420, 560],
};
/**
 * One frame of 16 by 16 pixels, from red 60, green 40, blue 240 at the top left to 225, 130, 180
 * at the bottom right.
 */
const GRADIENT = "color=s=16x16:d=1:r=1,format=gbrp,geq=r=60+X*11:g=40+Y*6:b=240-X*4";

/** A filter that gives exactly `seconds` of an input's sound, filled up with silence. */
const soundOf = (input: number, source: Source, seconds: number) =>
  `${source.hasSound ? `[${input}:a:0]` : "anullsrc,"}${STEREO},apad,atrim=end=${seconds}`;

/**
 * The fade takes the last second: 20 seconds of music fade from 19. Anything shorter than a second
 * fades from 0, as a negative start is ruled out.
 */
const musicOf = (input: number, music: Source, seconds: number) =>
  `${soundOf(input, music, seconds)},volume=${MUSIC_VOLUME},afade=t=out:st=${Math.max(0, seconds - 1)}:d=1`;

/**
 * The option applies to the input that follows it, so it must precede the source's own arguments.
 * The input then never ends, and a trim or "-t" has to stop it.
 */
const repeated = (source?: Source) => (source ? ["-stream_loop", "-1", ...source.args] : []);

/** Lays sounds of one length over each other as "[sound]". amix divides by their number, which is undone. */
function overlay(sounds: string[]) {
  // Two sounds become "[layer0][layer1]amix=inputs=2,volume=2,alimiter[sound]". The limiter
  // catches peaks that the restored volume would push over the top.
  const labels = sounds.map((_, index) => `[layer${index}]`);
  return [
    ...sounds.map((sound, index) => `${sound}${labels[index]}`),
    `${labels.join("")}amix=inputs=${sounds.length},volume=${sounds.length},alimiter[sound]`,
  ];
}

export async function mix(workshop: Workshop, files: Request<"mix">) {
  const video = await workshop.take("video", files.video);
  const voice = files.voice && (await workshop.take("sound", files.voice));
  const music = files.music && (await workshop.take("sound", files.music));

  // With a video of 10 seconds, a voice of 10.2 leaves the length at 10, while one of 12 makes the
  // video repeat until 12.
  const isOutlasted = voice !== undefined && voice.seconds > video.seconds + SHORT_PAUSE;
  const seconds = isOutlasted ? voice.seconds : video.seconds;
  const sounds = [soundOf(0, video, seconds)];
  // The number of sounds so far is also the next input's index: music is input 2 after a voice,
  // and 1 without.
  if (voice) sounds.push(soundOf(sounds.length, voice, seconds));
  if (music) sounds.push(musicOf(sounds.length, music, seconds));
  // Copying skips the encoder, but suits only a video that is H.264 already and plays once.
  const picture =
    video.codec === "h264" && !isOutlasted ? ["-c:v", "copy"] : ["-vf", EVEN_SIDES, "-r", "30", ...H264];

  return workshop.render(
    [
      ...[...(isOutlasted ? repeated(video) : video.args), ...(voice?.args ?? []), ...repeated(music)],
      ...["-filter_complex", overlay(sounds).join(";"), "-map", "0:V:0", "-map", "[sound]"],
      ...[...(isOutlasted ? ["-t", String(seconds)] : []), ...picture, ...STREAMABLE],
    ],
    MP4,
  );
}

export async function join(workshop: Workshop, files: Request<"join">) {
  const clips: Source[] = [];
  for (const clip of files.clips) clips.push(await workshop.take("video", clip));
  const music = files.music && (await workshop.take("sound", files.music));
  const seconds = clips.reduce((sum, clip) => sum + clip.seconds, 0);
  // Each clip passed this check alone, but three of 250 seconds make 750, over the limit of 600.
  refuseIfTooLong(seconds);

  // The first clip sets the frame for the others, with odd sides rounded down: 641 by 361 becomes
  // 640 by 360.
  const frame = [clips[0]?.width, clips[0]?.height].map((side = 0) => side - (side % 2)).join(":");
  const fit = `scale=${frame}:force_original_aspect_ratio=decrease,pad=${frame}:(ow-iw)/2:(oh-ih)/2,setsar=1`;
  // The joined sound passes unchanged, so that overlay can label it as a layer like the music.
  const sounds = ["[joined]anull"];
  if (music) sounds.push(musicOf(clips.length, music, seconds));
  const graph = [
    ...clips.flatMap((clip, index) => [
      `[${index}:V:0]${fit}[v${index}]`,
      `${soundOf(index, clip, clip.seconds)}[a${index}]`,
    ]),
    `${clips.map((_, index) => `[v${index}][a${index}]`).join("")}concat=n=${clips.length}:a=1[film][joined]`,
    ...overlay(sounds),
  ];

  return workshop.render(
    [
      ...[...clips.flatMap((clip) => clip.args), ...repeated(music)],
      ...["-filter_complex", graph.join(";"), "-map", "[film]", "-map", "[sound]"],
      ...["-r", "24", ...H264, ...STREAMABLE],
    ],
    MP4,
  );
}

export async function makeClip(workshop: Workshop, { ratio, seconds, picture }: Request<"makeClip">) {
  const [width, height] = CLIP_FRAMES[ratio];
  const source = picture ? (await workshop.take("picture", picture)).args : ["-f", "lavfi", "-i", GRADIENT];
  const progress = `t/${seconds}`;
  // The picture is a fifth larger than the frame, at 16:9 at least 768 wide for 640, so the crop
  // has room to slide from left to right. The loop's frames are renumbered at 24 a second, which
  // makes "t" advance.
  const filters = [
    // Scaled once, before it is repeated, which keeps a clip to a fraction of a second.
    `scale=${width * 1.2}:${height * 1.2}:force_original_aspect_ratio=increase,setsar=1,format=yuv420p`,
    "loop=-1:1,settb=1/24,setpts=N",
    `crop=${width}:${height}:(iw-ow)*${progress}:(ih-oh)/2`,
  ];
  return workshop.render(
    [...source, "-vf", filters.join(","), "-r", "24", "-t", String(seconds), ...H264, ...STREAMABLE],
    MP4,
  );
}

/**
 * A damaged file is refused here, since a length read from its intact part would be too short.
 */
export async function measure(workshop: Workshop, { kind, file }: Request<"measure">) {
  return String((await workshop.take(kind, file, { whole: true })).seconds);
}

export async function poster(workshop: Workshop, files: Request<"poster">) {
  const video = await workshop.take("video", files.video);
  return workshop.render([...video.args, "-frames:v", "1", "-q:v", "4"], JPEG);
}
