/*
 * Lays out a task's finished clip beside its music choice, voiceover and action bar. The player
 * reports play and pause, and that flag goes to MusicChoice so that the music preview keeps to the
 * clip. useVoiceover is called once here and its result shared: VoiceoverBlock works on it, and
 * the action bar gets a question to ask first while a voiceover is under way. Clip, music and
 * title are derived from the task at each render, so no copies of them need keeping in step.
 */
import { Video } from "lucide-react";
import { useState } from "react";
import { useLanguage } from "@/core/language/LanguageProvider";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { VideoActionBar } from "@/publishing/delivery/VideoActionBar";
import { confirm } from "@/ui/overlays/confirm";
import type { ChatTask } from "../tasks/chatTask";
import { titleOf, videoDraftOf } from "../video/videoDraft";
import { MusicChoice } from "./MusicChoice";
import { TaskVideoPlayer } from "./TaskVideoPlayer";
import { texts } from "./texts";
import { useVoiceover } from "./useVoiceover";
import { VoiceoverBlock } from "./VoiceoverBlock";

/** The finished clip. Music and voice are only noted in the draft here; the action bar mixes them into the file. */
export function ReviewCard({ task }: { task: ChatTask }) {
  const t = useText();
  const translated = useText("translated");
  const { lang } = useLanguage();
  // Set from the player's callbacks and not from a click here, so the music preview also stops
  // when the clip comes to its end.
  const [playing, setPlaying] = useState(false);
  const draft = videoDraftOf(task);
  // An empty draft address falls through to the task's own as well, because of ||. With neither, a
  // placeholder takes the player's place and the action bar is left out.
  const clip = draft.result_url || task.result_url;
  const voiceover = useVoiceover(task);
  const isCn = readsChinese("zhOnly", lang);

  // Returns the promise of the user's answer, for the action bar to wait on. The description
  // depends on busy: either the speech is being made right now, or there are words that have yet
  // to be spoken.
  const goOnWithoutIt = () =>
    confirm({
      title: t(texts.goOnQuestion),
      description: t(voiceover.busy ? texts.beingSpoken : texts.notSpokenYet),
      confirmLabel: t(texts.goOn),
    });

  return (
    <>
      <p className="text-muted text-xs">{t(texts.previewHint)}</p>
      <div className="grid @xl:grid-cols-2 items-start gap-3">
        {clip ? (
          <TaskVideoPlayer
            src={clip}
            className="@xl:h-64 h-44"
            onPlay={() => setPlaying(true)}
            onPause={() => setPlaying(false)}
          />
        ) : (
          <div className="mx-auto flex aspect-9/16 h-44 items-center justify-center rounded-card bg-fill text-subtle">
            <Video aria-hidden />
          </div>
        )}
        <div className="flex min-w-0 flex-col gap-3">
          <MusicChoice musicUrl={draft.music_url} clipPlaying={playing} />
          {clip && (
            <VideoActionBar
              mode="oneclick"
              videoUrl={clip}
              isCn={isCn}
              draftData={task.draft_data}
              title={titleOf(draft) || texts.untitled[langCodeOf(isCn)]}
              askFirst={voiceover.isUnderWay ? goOnWithoutIt : undefined}
            />
          )}
          <VoiceoverBlock voiceover={voiceover} />
          <p className="text-center text-muted text-xs">{translated(texts.closing)}</p>
        </div>
      </div>
    </>
  );
}
