/*
 * Keeps each outgoing file in memory, and also on the device unless its message burns. The list in
 * outgoingMessages decides how long a file lives: when it changes, files whose message is gone are
 * dropped from both places. On loading, the kept files are matched with the messages still listed.
 */
import { isBurnMessage } from "@/core/chat/conventions";
import type { ChatMessage } from "@/core/chat/messages";
import { dropKeptFile, keepFile, readKeptFiles } from "@/platform/keptFiles";
import { type OutgoingMessage, outgoingMessages, putOutgoing, takeOutgoing } from "./outgoingMessages";

const KEPT_FILES = "outgoing-files";

/** The pictures and files of the messages on their way, each for as long as its message is listed. */
const files = new Map<string, { file: File; address: string }>();

export const fileOf = (id: string) => files.get(id)?.file;

export const carriesFile = ({ message }: Pick<OutgoingMessage, "message">) => message.content_type !== "text";

/** A picture is drawn from the device until it is stored. */
function list({ status, ...outgoing }: OutgoingMessage, file: File): ChatMessage {
  const address = URL.createObjectURL(file);
  const media_url = outgoing.message.content_type === "image" ? address : null;
  const message = { ...outgoing.message, media_url };
  // Listed before its file enters the map, so that dropUnlisted does not meet a file whose message
  // is not listed yet.
  putOutgoing({ message, status });
  files.set(message.id, { file, address });
  return message;
}

export function putOutgoingFile(message: ChatMessage, file: File): ChatMessage {
  if (!isBurnMessage(message)) {
    keepFile(KEPT_FILES, message.id, file).catch((error) =>
      console.warn("[messaging/send] the device did not keep a file:", error),
    );
  }
  return list({ message, status: "sending" }, file);
}

/** Finds the files of the messages that an earlier page left behind. */
async function restoreFiles(): Promise<void> {
  const leftovers = new Map(
    outgoingMessages
      .get()
      .filter(carriesFile)
      .map((outgoing) => [outgoing.message.id, outgoing]),
  );
  // A failed read counts as no files, so all leftovers then stay in the map and are unlisted at
  // the end.
  for (const { about, file } of await readKeptFiles(KEPT_FILES).catch(() => [])) {
    const id = about.get("id") ?? "";
    const outgoing = leftovers.get(id);
    if (outgoing) list(outgoing, file);
    else dropKeptFile(KEPT_FILES, id).catch(() => {});
    leftovers.delete(id);
  }
  // What remains has no file to send, so it could not be delivered however often it was tried.
  for (const id of leftovers.keys()) takeOutgoing(id);
}

function dropUnlisted() {
  const listed = new Set(outgoingMessages.get().map(({ message }) => message.id));
  for (const [id, { address }] of files) {
    if (listed.has(id)) continue;
    files.delete(id);
    // An object URL holds on to its file for as long as the page lives, unless it is revoked.
    URL.revokeObjectURL(address);
    dropKeptFile(KEPT_FILES, id).catch(() => {});
  }
}

export const filesRestored = restoreFiles();
outgoingMessages.subscribe(dropUnlisted);
