/*
 * Words the chat's question for an upload that the task cannot use. The English version shows the
 * raw kind and type, while the Chinese one looks up labels for both.
 */
import type { Text } from "@/core/language/text";
import type { AttachmentKind } from "../tasks/attachments";
import type { TaskType } from "../tasks/chatTask";
import { taskTypeLabel } from "../tasks/taskTypeLabel";

/**
 * The Record type makes a new attachment kind fail to compile until it has a label.
 */
const KIND_LABELS: Record<AttachmentKind, string> = {
  image: "图片",
  pdf: "PDF",
  doc: "文档",
  spreadsheet: "表格",
  audio: "音频",
  video: "视频",
  text: "文本",
};

export function attachmentMismatchMessage(type: TaskType, kind: AttachmentKind): Text {
  return {
    en: `You uploaded a ${kind}, but the current ${type} task cannot consume it. Continue anyway (ignore attachment), or wait until it's supported?`,
    zh: `你上传了 ${KIND_LABELS[kind]}，但当前${taskTypeLabel(type).zh}任务还不能消费它。要继续仍跑（忽略附件），还是等支持后再做？`,
  };
}
