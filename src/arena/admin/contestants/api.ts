/*
 * Reads and writes contestants together with their chat persona. A persona spans two tables: bio
 * and personality sit on the contestant, the voice in ai_avatars. The query joins them in memory
 * and saveContestantPersona splits them again.
 */
import { queryOptions } from "@tanstack/react-query";
import { type Row, supabase } from "@/core/backend/client";
import { refusal, unwrap } from "@/core/backend/outcome";
import { changeRows, readAllRows } from "@/core/backend/rows";
import { uploadPublicFile } from "@/core/backend/storage";
import { defineDeed } from "@/core/deeds/defineDeed";
import { deleteRow } from "@/core/editing/deleteRow";
import { type Edits, pick } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
import type { Contestant } from "../../contestants/contestant";
import { readCurrentContest } from "../../page/api";
import { ARENA_KEY, reloadArena } from "../../season/api";

export type Persona = Pick<Contestant, "avatar_bio" | "avatar_personality"> &
  Pick<Row<"ai_avatars">, "voice_id">;

/** Those of every contest. */
export const allContestantsQuery = queryOptions({
  queryKey: [ARENA_KEY, "all_contestants"],
  async queryFn() {
    // Ordering by id last settles ties in rank and creation time, so rows keep the same order from
    // one read to the next.
    const [contestants, avatars] = await Promise.all([
      readAllRows(() => supabase.from("contestants").select().order("rank").order("created_at").order("id")),
      readAllRows(() =>
        supabase
          .from("ai_avatars")
          .select("owner_id, voice_id")
          .eq("owner_type", "contestant")
          .order("owner_id"),
      ),
    ]);
    // Contestants without an avatar row stay in the list, with a null voice.
    const voices = new Map(avatars.map(({ owner_id, voice_id }) => [owner_id, voice_id]));
    return contestants.map((contestant) => ({
      contestant,
      persona: {
        avatar_bio: contestant.avatar_bio,
        avatar_personality: contestant.avatar_personality,
        voice_id: voices.get(contestant.id) ?? null,
      },
    }));
  },
});

type NewContestant = Pick<Contestant, "name" | "country_code" | "photo_url" | "avatar_bio" | "rank">;

/** Into the contest that the arena shows. Refused with "no_contest" when none is active. */
export const newContestant = defineDeed("contestant", () => ({
  // The contest is looked up when the deed acts, not when the form opens. The row takes the id
  // that the deed passes in.
  async act(contestant: NewContestant, id) {
    const contest = await readCurrentContest();
    if (!contest) throw refusal("no_contest");
    await unwrap(supabase.from("contestants").insert({ ...contestant, id, contest_id: contest.id }));
  },
  follow: reloadArena,
}));

export const deleteContestant = (id: string) => unwrap(deleteRow("contestants", { id }));

/**
 * Asking for the ids makes the update return the rows it changed; an id that matches nothing gives
 * an empty list.
 */
const updateContestant = (id: string, changes: Partial<Contestant>) =>
  changeRows(supabase.from("contestants").update(changes).eq("id", id).select("id"));

/**
 * The two saves run one after the other and not as one transaction: if the voice fails, the bio
 * and personality remain written.
 */
export async function saveContestantPersona(id: string, { edited, read }: Edits<Persona>) {
  const isVoice = (field: string) => field === "voice_id";
  await saveEdits("contestants", { id }, { edited: pick(edited, (field) => !isVoice(field)), read });
  await saveEdits(
    "ai_avatars",
    { owner_type: "contestant", owner_id: id },
    { edited: pick(edited, isVoice), read },
  );
}

export async function saveContestantPhoto(id: string, jpeg: Blob) {
  // The time in the name gives each upload its own path, so a cached former photo is not shown in
  // its place.
  const name = `${Date.now()}.jpg`;
  const file = new File([jpeg], name, { type: "image/jpeg" });
  // The upload is awaited before the update starts, so a failed upload leaves the former photo_url
  // in the row.
  await updateContestant(id, {
    photo_url: await unwrap(uploadPublicFile("contestants", `${id}/${name}`, file)),
  });
}
