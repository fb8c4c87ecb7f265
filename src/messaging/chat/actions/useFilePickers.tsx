/*
 * Offers three file choosers and passes each picked file on, either to the chat as a message or to
 * the running task as material. Which of the two is decided by materialMode, which needs a current
 * task of a listed type with an active status. The choosers work through the returned inputs,
 * which the caller has to render. A query parameter can also open the general file chooser, once
 * per request.
 */
import { useEffect, useEffectEvent } from "react";
import { useSearchParams } from "react-router";
import { useText } from "@/core/language/useText";
import { noteArrival } from "@/studio/attachments/arrivingFiles";
import { ACTIVE_TASK_STATUSES } from "@/studio/tasks/chatTask";
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { senderOf } from "../../send/chatSender";
import type { OpenChat } from "../openChat";
import type { Timeline } from "../timeline/timeline";
import { postToChat, uploadTaskMaterial } from "./taskMaterials";
import { texts } from "./texts";

const TASKS_WITH_MATERIALS = ["video", "microfilm", "image", "ppt"];
const OPEN_UPLOADER_KEY = "open_uploader";
const OPEN_UPLOADER_DELAY_MS = 350;

export type Picker = "photo" | "camera" | "file";

/** A chooser of pictures can be talked into any file, and some browsers do not know a phone's pictures. */
function kindOf({ type }: File, picker: Picker) {
  // A file without a type counts as an image from the photo and camera pickers, but as a plain
  // file from the file picker.
  if (type.startsWith("image/") || (picker !== "file" && !type)) return "image";
  return type.startsWith("video/") ? "video" : "file";
}

/** A picked file becomes a message or, while a task that takes materials runs, one of its materials. */
export function useFilePickers(chat: OpenChat, timeline: Timeline, burnMode: boolean) {
  const t = useText();
  const tasks = useTaskMode();
  const task = tasks.currentTask;
  const materialMode =
    task !== null &&
    TASKS_WITH_MATERIALS.includes(task.task_type) &&
    ACTIVE_TASK_STATUSES.includes(task.status);
  const target = { chat, timeline };

  const uploadFrom = (picker: Picker) => (file: File) => {
    const kind = kindOf(file, picker);
    // Burn mode travels only with a chat message; the upload of a task material is not given it.
    if (materialMode) void noteArrival(task.id, uploadTaskMaterial(target, tasks, file, kind));
    else void senderOf(chat.conv.id, chat.me).sendFile(file, kind === "image", burnMode);
  };
  const choosers = {
    photo: useFileChooser({ accept: "image/*" }, uploadFrom("photo")),
    camera: useFileChooser({ accept: "image/*", capture: "environment" }, uploadFrom("camera")),
    file: useFileChooser({}, uploadFrom("file")),
  };
  const open = (picker: Picker) => choosers[picker].choose();

  const [query, setQuery] = useSearchParams();
  const uploaderRequested = query.has(OPEN_UPLOADER_KEY);
  // As an effect event it sees the latest query and choosers, so the effect below can depend on
  // the flag alone, and other changes of the query do not restart its timer.
  const openRequestedUploader = useEffectEvent(() => {
    open("file");
    const rest = new URLSearchParams(query);
    rest.delete(OPEN_UPLOADER_KEY);
    // Dropping the key keeps the other parameters and makes uploaderRequested false again.
    // Replacing the history entry means that going back does not lead to the request once more.
    setQuery(rest, { replace: true });
  });
  useEffect(() => {
    if (!uploaderRequested) return;
    const timer = setTimeout(() => openRequestedUploader(), OPEN_UPLOADER_DELAY_MS);
    // Leaving the chat within the 350 ms cancels the opening.
    return () => clearTimeout(timer);
  }, [uploaderRequested]);

  return {
    materialMode,
    open,
    offerMaterialPicker() {
      open("photo");
      void postToChat(target, { content_type: "system", content: t(texts.pickerOpened) });
    },
    inputs: (
      <>
        {choosers.photo.input}
        {choosers.camera.input}
        {choosers.file.input}
      </>
    ),
  };
}
