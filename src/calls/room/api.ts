/*
 * Asks the backend for the token with which one uid enters one channel.
 */
import { callApi } from "@/core/backend/callApi";

export function requestRoomToken(channelName: string, uid: number) {
  return callApi("agora-token", { channelName, uid });
}
