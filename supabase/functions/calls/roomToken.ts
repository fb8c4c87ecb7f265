import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

export const roomToken = userFunction({
  name: "agora-token",
  input: z.object({ channelName: z.string().min(1).max(64), uid: z.int32().positive() }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input: { channelName, uid }, port, sql, user }) {
    const [{ admitted }] = await sql<[{ admitted: boolean }]>`
      select private.is_in_call(${user.id}, ${channelName}) as admitted`;
    if (!admitted) throw new Refusal("FORBIDDEN", "You have no running call in this room.");

    const { appId, token } = await port("rtc").signToken({ room: channelName, uid, role: "host" });
    return { token, app_id: appId };
  },
});
