const MOST = 5;
const LONGEST_NAME = 60;
/** What cameras, phones and chats call a picture. */
const MEANINGLESS =
  /^(img|dsc\w?|pxl|image|photo|picture|screenshot|untitled|download|微信图片|截图|图片|照片)(?!\p{L})/iu;

/** What a file's name says of the picture; null if it says nothing. */
function subjectOf(name: string | null) {
  const words = (name ?? "")
    .replace(/\.\w+$/, "")
    .replace(/[^\p{L}]+/gu, " ")
    .trim()
    .slice(0, LONGEST_NAME);
  return /\p{Script=Han}{2}|\p{L}{3}/u.test(words) && !MEANINGLESS.test(words) ? words : null;
}

/** The service takes one picture to start from. The others can only be mentioned, by their names. */
export function mentionOthers(names: (string | null)[]): string {
  const subjects = names.slice(0, MOST).flatMap((name) => subjectOf(name) ?? []);
  return subjects.length > 0 ? `, together with: ${subjects.join(", ")}` : "";
}
