import { useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { explainFailure } from "@/core/backend/explainFailure";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { typedFile } from "@/platform/typedFile";
import { classifyAttachmentKind, defaultAttachmentRole } from "../tasks/attachments";
import type { ChatTask } from "../tasks/chatTask";
import {
  type Attachment,
  attach,
  attachmentsQuery,
  deleteAttachment,
  setAttachmentRole,
  uploadAttachment,
} from "./api";
import { noteArrival, useFilesArriving } from "./arrivingFiles";
import type { AttachmentRules } from "./attachmentRules";
import { texts } from "./texts";

/** A task's files. `beforeRemoving` may throw, which keeps the file. */
export function useAttachments(
  task: ChatTask,
  rules: AttachmentRules,
  beforeRemoving?: (file: Attachment) => Promise<void>,
) {
  const t = useText();
  const { queryKey } = attachmentsQuery(task.id);
  const query = useQuery(attachmentsQuery(task.id));
  const [isAdding, runUpload] = useExclusive();
  const isArriving = useFilesArriving(task.id);

  function refusalOf({ name, type, size }: File) {
    if (rules.type === "image" && !type.startsWith("image/")) return texts.notAnImage(name);
    return size > rules.megabytes * 1024 * 1024 ? texts.tooLarge(name, rules.megabytes) : null;
  }

  async function store(file: File) {
    const kind = classifyAttachmentKind(file.type.startsWith("image/") ? "image" : "file", file.type);
    await attach({
      task_id: task.id,
      file_url: await uploadAttachment(task.user_id, task.id, file),
      file_type: kind,
      role: defaultAttachmentRole(rules.type, kind) ?? rules.defaultRole,
      metadata: { source: "user_upload", filename: file.name, size: file.size },
    });
  }

  async function upload(files: File[]) {
    let added = 0;
    for (const file of files.map(typedFile)) {
      const refusal = refusalOf(file);
      if (refusal) toast.error(t(refusal));
      else {
        await store(file).then(
          () => added++,
          (error) => toast.error(t(texts.uploadFailed), { description: explainFailure(error) }),
        );
      }
    }
    if (added > 0 && rules.type === "ppt") toast.success(t(texts.added(added)));
  }

  /** Shows the change at once, and puts the list back if it is not stored. */
  async function change(shown: (files: Attachment[]) => Attachment[], write: () => Promise<unknown>) {
    const before = query.data;
    queryClient.setQueryData(queryKey, before && shown(before));
    try {
      await write();
    } catch (error) {
      queryClient.setQueryData(queryKey, before);
      toast.error(explainFailure(error));
    }
    await reloadQueries(queryKey);
  }

  return {
    query,
    rules,
    /** Also one that was sent in the chat for this task. */
    uploading: isAdding || isArriving,
    upload: (files: File[]) => runUpload(() => noteArrival(task.id, upload(files))),
    setRole: (id: string, role: string) =>
      change(
        (files) => files.map((file) => (file.id === id ? { ...file, role } : file)),
        () => setAttachmentRole(id, role),
      ),
    remove: (removed: Attachment) =>
      change(
        (files) => files.filter(({ id }) => id !== removed.id),
        async () => {
          await beforeRemoving?.(removed);
          await deleteAttachment(removed.id);
        },
      ),
  };
}
