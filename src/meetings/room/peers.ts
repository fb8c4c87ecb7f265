import type { RemoteUser, RtcClient, RtcUid, VideoTrack } from "@/platform/rtc/port";

/** Someone else in the room. */
export interface Peer {
  uid: RtcUid;
  video: VideoTrack | null;
  hasAudio: boolean;
  /** False for one who has only ever watched. */
  hasPublished: boolean;
}

/**
 * Plays the others' sound, and reports them after every change, in the order in which they came. Whoever only watches
 * stands last: an audience would hide a host who came after it, such as by a reload.
 */
export function followPeers(client: Pick<RtcClient, "on" | "subscribe">, report: (peers: Peer[]) => void) {
  const users = new Map<RtcUid, RemoteUser>();
  const publishers = new Set<RtcUid>();

  const redraw = () =>
    report(
      [...users.values()]
        .map(({ uid, videoTrack, hasVideo, hasAudio }) => ({
          uid,
          video: (hasVideo && videoTrack) || null,
          hasAudio,
          hasPublished: publishers.has(uid),
        }))
        .sort((one, other) => Number(other.hasPublished) - Number(one.hasPublished)),
    );

  client.on("user-joined", (user) => {
    users.set(user.uid, user);
    redraw();
  });
  client.on("user-left", (user) => {
    // Someone who reloaded is back under the same uid before their old connection is given up.
    if (users.get(user.uid) === user) users.delete(user.uid);
    redraw();
  });
  client.on("user-published", async (user, kind) => {
    users.set(user.uid, user);
    publishers.add(user.uid);
    try {
      await client.subscribe(user, kind);
      if (kind === "audio") user.audioTrack?.play();
    } catch (error) {
      console.warn("[meetings/room] a track was not received:", error);
    }
    redraw();
  });
  client.on("user-unpublished", redraw);
  client.on("user-info-updated", redraw);
}
