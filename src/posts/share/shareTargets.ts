/*
 * Lists the services of the share sheet and how each one's address is built from a payload. A link
 * function only returns an address; opening it is the caller's part. Values pass through one
 * encoder, so titles and urls may hold blanks, "&" or line breaks without damaging the query.
 */
import type { Text } from "@/core/language/text";
import { untranslated } from "@/core/language/text";
import type { SharePayload } from "./sharePayload";

/**
 * The key identifies the button in the rendered list, so it must be unique. The color fills the
 * tile behind the emoji.
 */
export interface ShareTarget {
  key: string;
  label: Text;
  emoji: string;
  color: string;
  /** Absent for a service that takes no link: the user pastes it there. */
  link?: (payload: SharePayload) => string;
}

/** A mail program would show a "+" for a blank as it stands. */
const withQuery = (address: string, query: Record<string, string>) =>
  `${address}?${String(new URLSearchParams(query)).replaceAll("+", "%20")}`;

/**
 * The buttons appear in this order. An entry without a link, like the first, makes a click copy
 * the address instead.
 */
export const SHARE_TARGETS: ShareTarget[] = [
  { key: "wechat", label: { en: "WeChat", zh: "微信" }, emoji: "💬", color: "#07c160" },
  {
    key: "whatsapp",
    label: untranslated("WhatsApp"),
    emoji: "🟢",
    color: "#25d366",
    // There is no separate field for the address here, so it follows the title on a new line:
    // "Tea" becomes text=Tea%0Ahttps%3A%2F%2F and so on.
    link: ({ title, url }) => withQuery("https://api.whatsapp.com/send", { text: `${title}\n${url}` }),
  },
  {
    key: "telegram",
    label: untranslated("Telegram"),
    emoji: "✈️",
    color: "#0088cc",
    link: ({ title, url }) => withQuery("https://t.me/share/url", { url, text: title }),
  },
  {
    key: "twitter",
    label: untranslated("X / Twitter"),
    emoji: "🐦",
    color: "#000000",
    link: ({ title, url }) => withQuery("https://twitter.com/intent/tweet", { text: title, url }),
  },
  {
    key: "facebook",
    label: untranslated("Facebook"),
    emoji: "📘",
    color: "#1877f2",
    link: ({ title, url }) =>
      withQuery("https://www.facebook.com/sharer/sharer.php", { u: url, quote: title }),
  },
  {
    key: "line",
    label: untranslated("LINE"),
    emoji: "💚",
    color: "#06c755",
    link: ({ title, url }) => withQuery("https://social-plugins.line.me/lineit/share", { url, text: title }),
  },
  {
    key: "linkedin",
    label: untranslated("LinkedIn"),
    emoji: "💼",
    color: "#0a66c2",
    // Only the address is passed on; the payload's title and text are not used.
    link: ({ url }) => withQuery("https://www.linkedin.com/sharing/share-offsite/", { url }),
  },
  {
    key: "reddit",
    label: untranslated("Reddit"),
    emoji: "🔶",
    color: "#ff4500",
    link: ({ title, url }) => withQuery("https://www.reddit.com/submit", { url, title }),
  },
  {
    key: "weibo",
    label: { en: "Weibo", zh: "微博" },
    emoji: "🟧",
    color: "#e6162d",
    link: ({ title, url }) => withQuery("https://service.weibo.com/share/share.php", { url, title }),
  },
  {
    key: "email",
    label: { en: "Email", zh: "邮件" },
    emoji: "📧",
    color: "#6b7280",
    // The one target that uses the payload's text. A blank line separates it from the address, and
    // an empty text leaves just the line breaks before the address.
    link: ({ title, text, url }) => withQuery("mailto:", { subject: title, body: `${text}\n\n${url}` }),
  },
];
