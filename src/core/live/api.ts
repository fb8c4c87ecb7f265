import { confirm } from "@/ui/overlays/confirm";
import { supabase } from "../backend/client";
import { refusal, unwrap } from "../backend/outcome";
import { deleteRow } from "../editing/deleteRow";
import { pickText } from "../language/text";
import { goOnAir } from "../onAir/visit";
import { UNTITLED } from "./liveRoom";

export interface LiveRoomPlan {
  title: string;
  /** A code of `LIVE_BROADCAST_LANGUAGES`. */
  language: string;
}

const texts = {
  stillLive: (title: string) => ({
    en: `You are still live with “${title}”`,
    zh: `你的直播「${title}」仍在进行`,
  }),
  endsIt: {
    en: "Going live here ends it, for all who watch it.",
    zh: "在此开播会结束那场直播，其观众将看到直播已结束。",
  },
  goLive: { en: "Go live here", zh: "在此开播" },
  calledOff: { en: "You are not live", zh: "已取消，你没有在直播" },
  goesOn: { en: "Your other broadcast goes on.", zh: "你的另一场直播继续进行" },
};

/** That of a new room until the reply comes. If that is lost, the room may be there, but its host never got on air. */
let channelWithoutReply = "";

/** The other one may run on another device. */
async function askBeforeEndingAnother(hostId: string) {
  const others = supabase.from("live_rooms").select("title").eq("host_user_id", hostId);
  const onAir = others.match({ status: "live", is_host_away: false });
  const [other] = await unwrap(onAir.neq("agora_channel", channelWithoutReply).limit(1));
  if (!other) return;
  const question = {
    title: pickText(texts.stillLive(other.title)),
    description: pickText(texts.endsIt),
    confirmLabel: pickText(texts.goLive),
    danger: true,
  };
  if (!(await confirm(question))) throw refusal("other_broadcast", pickText(texts.goesOn));
}

/**
 * Gives the room's id. The backend ends the host's earlier rooms. The press that creates it puts the host on air, unless
 * `isWanted` tells by then that they have gone on or taken it back.
 */
export async function createLiveRoom(
  hostId: string,
  { title, language }: LiveRoomPlan,
  isWanted: () => boolean,
) {
  await askBeforeEndingAnother(hostId);
  const room = {
    host_user_id: hostId,
    title: title.trim() || UNTITLED,
    host_language: language,
    agora_channel: `live_${hostId.slice(0, 8)}_${Date.now().toString(36)}`,
  };
  channelWithoutReply = room.agora_channel;
  const { id } = await unwrap(supabase.from("live_rooms").insert(room).select("id").single());
  channelWithoutReply = "";
  if (!isWanted()) {
    await deleteRow("live_rooms", { id });
    throw refusal("called_off", pickText(texts.calledOff));
  }
  goOnAir(id);
  return id;
}
