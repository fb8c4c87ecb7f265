const MAX_UID = 2_147_483_646;

function callUidFromNumber(number: string): number {
  return Math.max(0, Number.parseInt(number.slice(-6), 10) || 0);
}

function hashToUid(text: string): number {
  let hash = 0;
  for (let index = 0; index < text.length; index++) hash = (hash * 31 + text.charCodeAt(index)) >>> 0;
  return (hash % MAX_UID) + 1;
}

/** The user's id in a media room: the last six digits of their number, where those are not all zero. */
export function resolveCallUid(number: string | undefined, userId: string | null): number {
  return callUidFromNumber(number ?? "") || hashToUid(userId ?? String(Date.now()));
}

/** Another uid, for when two numbers end alike. */
export function nextCallUid(uid: number): number {
  return ((uid + Math.floor(Math.random() * 100_000) + 1) % MAX_UID) + 1;
}
