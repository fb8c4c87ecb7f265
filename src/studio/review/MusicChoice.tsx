/*
 * Lets the user pick the background music and plays it softly along with the clip. The draft
 * stores the track's address and not its key, so the selected option is found by comparing
 * addresses. While a choice is being saved, its key stands in for the stored one, in the select as
 * well as in the preview.
 */
import { useEffect, useState } from "react";
import { useText } from "@/core/language/useText";
import { Field } from "@/ui/forms/Field";
import { Select } from "@/ui/forms/Select";
import {
  BGM_CLASSIC_TRACKS,
  BGM_TRACKS,
  BGM_YOUNG_TRACKS,
} from "../../../supabase/functions/_shared/catalogues/musicTracks";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { bgmTrackUrl } from "../video/api";
import { withFields } from "../video/videoDraft";
import { texts } from "./texts";

const NO_MUSIC = "none";
const PREVIEW_VOLUME = 0.3;

const GROUPS = [
  { name: texts.classic, tracks: BGM_CLASSIC_TRACKS },
  { name: texts.young, tracks: BGM_YOUNG_TRACKS },
];

const addressOf = (key: string) => (key === NO_MUSIC ? null : bgmTrackUrl(key));

function useMusicPreview(address: string | null, playing: boolean) {
  // The cleanup pauses the old Audio when the track changes, the clip stops or the component goes;
  // without it, two tracks could sound at once. Each run makes a new Audio, so after a pause the
  // music starts from its beginning.
  useEffect(() => {
    if (!address || !playing) return;
    const music = Object.assign(new Audio(address), { loop: true, volume: PREVIEW_VOLUME });
    // The review goes on without a preview that cannot play.
    music.play().catch(() => {});
    return () => music.pause();
  }, [address, playing]);
}

/** The track that will be mixed into the clip. It plays along while the clip does. */
export function MusicChoice({ musicUrl, clipPlaying }: { musicUrl: string; clipPlaying: boolean }) {
  const t = useText();
  const { updateTaskState } = useTaskMode();
  const [saving, setSaving] = useState<string | null>(null);
  // A stored address that belongs to no listed track shows as no music.
  const chosen = saving ?? BGM_TRACKS.find(({ key }) => bgmTrackUrl(key) === musicUrl)?.key ?? NO_MUSIC;
  useMusicPreview(addressOf(chosen), clipPlaying);

  async function choose(key: string) {
    setSaving(key);
    await updateTaskState(withFields({ music_url: addressOf(key) }));
    // Clears only its own key: if B is picked while A is still being saved, the end of A's save
    // leaves B on show.
    setSaving((latest) => (latest === key ? null : latest));
  }

  const options = GROUPS.flatMap(({ name, tracks }) =>
    tracks.map(({ key, label }) => ({
      value: key,
      label: t(label),
      group: t(name),
    })),
  );
  return (
    <Field label={t(texts.music)}>
      <Select<string>
        value={chosen}
        onValueChange={choose}
        placeholder={t(texts.pickMusic)}
        options={[{ value: NO_MUSIC, label: t(texts.noMusic) }, ...options]}
      />
    </Field>
  );
}
