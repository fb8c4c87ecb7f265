/*
 * Turns the actions stored with an assistant's message into a row of chips, and carries out the
 * one that is tapped. A tap first disables the whole row, then either follows a page or runs the
 * action and stores a mark in the message's metadata. OrdinaryRow reads that mark, and draws no
 * chips for a message that has it.
 */
import { useState } from "react";
import { toast } from "sonner";
import type { ChatMessage, InlineAction } from "@/core/chat/messages";
import { useFollowPath } from "@/core/identity/useFollowPath";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { isInAppPath } from "@/core/navigation/inAppPath";
import { isTaskType } from "@/studio/tasks/chatTask";
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { updateMessage } from "../api";
import type { RowActions } from "./rowActions";
import { texts } from "./texts";

/** Phrases that the send pipeline takes as a request for the task. */
const LAUNCH_PHRASES: Partial<Record<string, Text>> = {
  image: texts.launchImage,
  video: texts.launchVideo,
  microfilm: texts.launchMicrofilm,
  ppt: texts.launchSlides,
};

interface InlineActionsProps extends Pick<RowActions, "onUserText"> {
  message: ChatMessage;
  actions: InlineAction[];
}

/** The buttons under one of the assistant's texts. A tap on any of them uses up all, unless it opens a page. */
export function InlineActions({ message, actions, onUserText }: InlineActionsProps) {
  const t = useText();
  const follow = useFollowPath();
  const { switchTask } = useTaskMode();
  const [busy, setBusy] = useState(false);

  async function run({ action, task_type, detected_task, draft_data }: InlineAction) {
    // Nothing is done here, but tap() still stores the mark afterwards, so the chips go away for
    // good.
    if (action === "dismiss") return;
    // The phrase would lose what was said of the task.
    if (action === "launch_task" && !draft_data)
      return void onUserText(t(LAUNCH_PHRASES[task_type ?? ""] ?? texts.launchLivestream));
    // A launch with draft data comes down here too and switches the task with that data. Only a
    // switch_task that succeeded is confirmed by a toast.
    if (!isTaskType(task_type)) toast.info(t(texts.taskComingSoon(detected_task || task_type || "该")));
    else if (
      (await switchTask({ task_type, source: "task_mismatch_switch", draft_data })) &&
      action === "switch_task"
    )
      toast.success(t(texts.taskSwitched));
  }

  async function tap(action: InlineAction) {
    setBusy(true);
    // A page leaves the message unmarked, so its chips can be used again. A path that isInAppPath
    // turns down is not followed at all.
    if (action.action === "open_page") {
      if (isInAppPath(action.path)) await follow(action.path, message.created_at);
      return setBusy(false);
    }
    await run(action);
    // The old metadata is spread in first, so that the update carries the message's other fields
    // along with the mark.
    const { error } = await updateMessage(message, {
      metadata: { ...message.metadata, inline_actions_consumed: true },
    });
    // After a success the chips stay disabled, so no second tap gets in before the mark reaches
    // this row.
    if (error) setBusy(false);
  }

  return (
    <ChipRow wrap className="mt-1.5 pl-10">
      {actions.map((action) => (
        <Chip key={action.id} disabled={busy} onClick={() => tap(action)}>
          {t({ en: action.label_en || action.label_cn, zh: action.label_cn || action.label_en })}
        </Chip>
      ))}
    </ChipRow>
  );
}
