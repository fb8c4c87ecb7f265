import { useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { useNavigate } from "@/ui/frame/useNavigate";
import { studioRefusals } from "../../../supabase/functions/_shared/catalogues/studioRefusals";
import type { ChatTask } from "../tasks/chatTask";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { requestVoiceover } from "../video/api";
import { titleOf, videoDraftOf, withFields } from "../video/videoDraft";
import { texts } from "./texts";
import { useDictation } from "./useDictation";

/** A clip's voice-over, and the script that is being typed or dictated for the next one. */
export function useVoiceover(task: ChatTask) {
  const t = useText();
  const navigate = useNavigate();
  const { updateTaskState } = useTaskMode();
  const draft = videoDraftOf(task);
  const [edited, setEdited] = useState<string | null>(null);
  const script = edited ?? draft.voiceover_script;
  const dictation = useDictation((words) => setEdited(`${script} ${words}`.trim()));
  const [busy, run] = useExclusive();

  async function generateVoiceover() {
    try {
      const { voiceover_url, script: voiceover_script } = await requestVoiceover({
        topic: titleOf(draft),
        duration: draft.duration,
        lang: langCodeOf(readsChinese()),
        script: script.trim() || draft.voiceover_script || undefined,
      });
      if (!(await updateTaskState(withFields({ voiceover_url, voiceover_script }), task.id))) return;
      setEdited(null);
      dictation.discard();
      toast.success(t(texts.voiceoverReady));
    } catch (error) {
      if (failureCode(error) === "NO_VOICE_CLONE") {
        const action = { label: t(texts.recordVoice), onClick: () => navigate("/voice-clone-record") };
        toast.error(t(texts.noVoiceClone), { duration: 10_000, action });
      } else toast.error(t(texts.voiceoverFailed), { description: explainFailure(error, studioRefusals) });
    }
  }

  const remove = () => updateTaskState(withFields({ voiceover_url: null, voiceover_script: "" }));

  async function rerecord() {
    setEdited(null);
    dictation.start();
    await remove();
  }

  async function close() {
    setEdited(null);
    dictation.discard();
    if (await remove()) toast.success(t(texts.voiceoverRemoved));
  }

  return {
    url: draft.voiceover_url,
    script,
    isEdited: edited !== null,
    /**
     * Whether words were typed or said that the voice-over, and so the published video, does not say yet. To record anew
     * removes the last voice-over, also if nothing is heard.
     */
    isUnderWay:
      busy ||
      dictation.isListening ||
      (dictation.error !== null && !draft.voiceover_url) ||
      (edited !== null && edited.trim() !== draft.voiceover_script),
    edit: setEdited,
    dictation,
    busy,
    generate: () => run(generateVoiceover),
    rerecord,
    close,
  };
}
