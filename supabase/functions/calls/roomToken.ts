import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/** Admits the parties of a call, and anyone to a live room, where only its host may publish. */
export const roomToken = userFunction({
  name: "agora-token",
  whileHeld: "Watching a broadcast. The handler refuses whoever would be heard.",
  input: z.object({ channelName: z.string().min(1).max(64), uid: z.int32().positive() }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input: { channelName, uid }, port, sql, user }) {
    const [{ role }] = await sql<[{ role: "host" | "audience" | null }]>`
      select case
        when private.is_in_call(${user.id}, ${channelName}) then 'host'
        else private.admit_to_live_room(${user.id}, ${channelName}, ${uid})
      end as role`;
    if (!role) throw new Refusal("FORBIDDEN", "This room holds no call of yours and no broadcast.");
    if (role === "host") await sql`select private.refuse_if_held(${user.id})`;

    const { appId, token } = await port("rtc").signToken({ room: channelName, uid, role });
    return { token, app_id: appId };
  },
});
