/*
 * Synthesises each catalogued track from its key and writes it as an MP3 to a local folder named
 * after the bucket, replacing earlier copies.
 */
import { mkdir, writeFile } from "node:fs/promises";
import { BGM_BUCKET, BGM_TRACKS } from "../supabase/functions/_shared/catalogues/musicTracks.ts";
import { synthesiseTrack } from "../supabase/seed/studio/music.ts";

const folder = `.local/${BGM_BUCKET}`;

await mkdir(folder, { recursive: true });
for (const { key } of BGM_TRACKS) await writeFile(`${folder}/${key}.mp3`, synthesiseTrack(key).stream());
console.log(`${BGM_TRACKS.length} tracks are in ${folder}.`);
