import * as z from "zod/mini";
import { observable } from "@/core/async/observable";
import { isBurnMessage, isMoneyCard } from "@/core/chat/conventions";
import { type ChatMessage, chatMessageSchema } from "@/core/chat/messages";
import { deviceStore } from "@/platform/deviceStore";
import { outgoingKey, outgoingKeys } from "./outgoingKeys";

/**
 * "sending" is being stored, and "unsent" waits for the user or for the network to be tried again. "refused" waits for the
 * user alone. Texts to My AI stay on the list once they are stored: "unanswered" until My AI has understood them, and
 * "talk" until the language model, which alone can answer them, has begun to.
 */
const status = z.enum(["sending", "unsent", "refused", "unanswered", "talk"]);

const outgoingMessage = z.object({ message: chatMessageSchema, status });

export type OutgoingMessage = z.infer<typeof outgoingMessage>;

/** What an earlier page left behind. Nothing is sending it any more. */
function readLeftovers(): OutgoingMessage[] {
  return outgoingKeys()
    .flatMap((key) => deviceStore.getJson(key, outgoingMessage) ?? [])
    .map((left) => (left.status === "sending" ? { ...left, status: "unsent" as const } : left))
    .sort((a, b) => a.message.created_at.localeCompare(b.message.created_at));
}

/**
 * The texts, pictures and files that were sent on this device and are still on their way, oldest first. They
 * outlive the chat's screen, and all but burn messages a restart.
 */
export const outgoingMessages = observable<readonly OutgoingMessage[]>(readLeftovers());

/** The ids of the messages that the device has taken. It may be full, or refuse to store anything. */
const kept = new Set(outgoingMessages.get().map(({ message }) => message.id));

/** Whether another window has sent the message since, or deleted it. */
export const isTaken = (id: string) =>
  kept.has(id) && deviceStore.isReadable() && deviceStore.get(outgoingKey(id)) === null;

/** Whether any window has found the text to be talk. */
export const isKnownAsTalk = (id: string) =>
  deviceStore.getJson(outgoingKey(id), outgoingMessage)?.status === "talk";

/** Forgets what another window has dealt with. A message that is being sent is left to its sender. */
export function forgetTaken(): void {
  const listed = outgoingMessages.get();
  const left = listed.filter(({ message, status }) => status === "sending" || !isTaken(message.id));
  if (left.length < listed.length) outgoingMessages.set(left);
}

// The browser reports only the changes of other windows.
globalThis.addEventListener?.("storage", forgetTaken);

export function putOutgoing(outgoing: OutgoingMessage): void {
  const { id } = outgoing.message;
  const others = outgoingMessages.get();
  const known = others.some(({ message }) => message.id === id);
  if (!isTaken(id) && !isBurnMessage(outgoing.message)) {
    deviceStore.setJson(outgoingKey(id), outgoing);
    if (deviceStore.get(outgoingKey(id)) !== null) kept.add(id);
  }
  outgoingMessages.set(
    known ? others.map((other) => (other.message.id === id ? outgoing : other)) : [...others, outgoing],
  );
}

export function takeOutgoing(id: string): void {
  kept.delete(id);
  deviceStore.remove(outgoingKey(id));
  outgoingMessages.set(outgoingMessages.get().filter(({ message }) => message.id !== id));
}

/** The card of money that has moved must still reach its chat. */
export const isDiscardable = (message: ChatMessage) => !isMoneyCard(message);

/** For a chat that its user has left, or it would all go out once they are back in it. */
export function discardOutgoing(chatId: string, userId: string): void {
  for (const { message } of outgoingMessages.get().filter(belongsTo(chatId, userId)))
    if (isDiscardable(message)) takeOutgoing(message.id);
}

export const belongsTo =
  (chatId: string, userId: string) =>
  ({ message }: OutgoingMessage) =>
    message.conversation_id === chatId && message.sender_id === userId;
