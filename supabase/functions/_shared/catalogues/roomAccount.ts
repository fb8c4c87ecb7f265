import { toBase64 } from "../encoding.ts";

/**
 * Under which name someone is in a meeting's media room. The media service tells it to everyone there, so nobody has to
 * ask who has come, and it holds only with its token, so nobody comes as somebody else.
 */
export type RoomAccount = {
  /** The seat's number. */
  uid: number;
  /** The same for all devices of a member. Null for a guest. */
  person: number | null;
  name: string;
};

/** The service takes 255 signs. */
const NAME_BYTES = 168;

export function writeRoomAccount({ uid, person, name }: RoomAccount): string {
  const bytes = new Uint8Array(NAME_BYTES);
  // Only whole characters.
  const { written } = new TextEncoder().encodeInto(name, bytes);
  const safe = toBase64(bytes.subarray(0, written))
    .replaceAll("+", "-")
    .replaceAll("/", "_")
    .replaceAll("=", "");
  return [uid, person ?? "", safe].join(".");
}

export function readRoomAccount(account: string): RoomAccount {
  const [uid, person, name = ""] = account.split(".");
  const bytes = atob(name.replaceAll("-", "+").replaceAll("_", "/"));
  return {
    uid: Number(uid),
    person: person ? Number(person) : null,
    name: new TextDecoder().decode(Uint8Array.from(bytes, (byte) => byte.charCodeAt(0))),
  };
}
