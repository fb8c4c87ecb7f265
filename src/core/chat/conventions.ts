/** Forms of a "text" message that are drawn as something other than a plain bubble. */

export const RED_PACKET_PREFIX = "🧧RP::";
export const TRANSFER_PREFIX = "💸XF::";
export const BURN_TTL_SECONDS = 5;
/** Flames alone are a reaction. The backend knows the mark by `private.has_burn_mark`. */
const BURN_MARK = /^🔥(?!🔥*\s*$)/u;

type Burnable = { burn: boolean; content: string | null; content_type?: string };

/** What My AI writes, or the title of a clip, may well begin with a flame, and is kept. */
export function isBurnMessage({ burn, content, content_type = "text" }: Burnable): boolean {
  return burn || (content_type === "text" && BURN_MARK.test(content ?? ""));
}

/** The text as it is shown and translated. */
export function withoutBurnMark(text: string): string {
  return text.replace(BURN_MARK, "");
}

export type TextForm =
  | { form: "redPacket" | "transfer"; transferId: string }
  | { form: "location"; latitude: number; longitude: number }
  | { form: "contact"; zumiNumber: string }
  | { form: "file"; name: string; url: string }
  | { form: "plain"; text: string };

const LOCATION = /^📍 (-?\d+\.\d{5}), (-?\d+\.\d{5})$/u;
const CONTACT = /^📇 (?:联系人|Contact): Zumi (\d+)$/u;
// Anyone can type this form, so only a web address makes a link.
const FILE = /^📎 (.{1,255})\n(https?:\/\/\S+)$/u;

export function readTextForm(content: string): TextForm {
  const text = withoutBurnMark(content);
  const after = (prefix: string) => text.slice(prefix.length).trim();
  if (text.startsWith(RED_PACKET_PREFIX)) return { form: "redPacket", transferId: after(RED_PACKET_PREFIX) };
  if (text.startsWith(TRANSFER_PREFIX)) return { form: "transfer", transferId: after(TRANSFER_PREFIX) };

  const [, latitude, longitude] = LOCATION.exec(text) ?? [];
  if (latitude && longitude) {
    return { form: "location", latitude: Number(latitude), longitude: Number(longitude) };
  }
  const [, zumiNumber] = CONTACT.exec(text) ?? [];
  if (zumiNumber) return { form: "contact", zumiNumber };
  const [, name, url] = FILE.exec(text) ?? [];
  if (name && url) return { form: "file", name, url };
  return { form: "plain", text };
}

/** Money has moved, and the text only names the transfer. */
export const isMoneyCard = ({ content }: { content: string | null }) =>
  ["redPacket", "transfer"].includes(readTextForm(content ?? "").form);

/** The title of a clip or film that My AI made, from its caption in the chat. */
export const clipTitle = (caption: string) => caption.replace(/^🎬 /u, "");

/** Writes the forms that `readTextForm` reads. A pair goes out in the sender's language. */
export const textForms = {
  redPacket: (transferId: string) => RED_PACKET_PREFIX + transferId,
  transfer: (transferId: string) => TRANSFER_PREFIX + transferId,
  location: (latitude: number, longitude: number) => `📍 ${latitude.toFixed(5)}, ${longitude.toFixed(5)}`,
  file: (name: string, url: string) => `📎 ${name}\n${url}`,
  contact: (zumiNumber: string) => ({
    en: `📇 Contact: Zumi ${zumiNumber}`,
    zh: `📇 联系人: Zumi ${zumiNumber}`,
  }),
  poll: { en: "📊 Poll started (feature in progress)", zh: "📊 发起投票 (功能升级中)" },
};
