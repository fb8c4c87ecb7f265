import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";

const roomTicket = z.object({ token: z.string().check(z.minLength(1)), app_id: z.string() });

export function requestRoomToken(channelName: string, uid: number) {
  return callApi("agora-token", { channelName, uid }, { schema: roomTicket });
}
