import type { ReactElement, RefObject } from "react";
import { Popover } from "@/ui/overlays/Popover";

const COMPOSER_EMOJI = [
  "😀 😁 😂 🤣 😊 😍 🥰 😘 😎 🤔 🙃 😉 😌 😴 🤤 😋",
  "🤩 🥳 😇 🙂 😢 😭 😤 😡 🤬 😱 😨 😰 🥵 🥶 🤯 😳",
  "🥺 😬 🙄 😏 😶 🤐 😪 😮 👍 👎 👏 🙌 🙏 💪 🤝 ✌️",
  "🤞 🤟 👌 🤙 👋 🫶 ❤️ 🧡 💛 💚 💙 💜 🔥 ✨ 🎉 🎊",
  "🌟 💯 💥 💫 ⭐ ☀️ 🌈 🍀 🌹 🥂 🍻 🍔 🍕 🍜 🍣 ☕",
].flatMap((line) => line.split(" "));

export interface EmojiPanelProps {
  label: string;
  trigger: ReactElement;
  /** The panel opens above this row, and so never covers a text of several lines. */
  rowRef: RefObject<HTMLElement | null>;
  onPick: (emoji: string) => void;
}

/** Starts open, since it is fetched by the first press of its trigger. */
export default function EmojiPanel({ label, trigger, rowRef, onPick }: EmojiPanelProps) {
  return (
    <Popover
      label={label}
      trigger={trigger}
      defaultOpen
      side="top"
      align="end"
      anchorRef={rowRef}
      alignOffset={12}
      className="max-h-[min(16rem,var(--radix-popper-available-height))] w-92 p-2"
      // A pick hands the focus to the text area, and the panel stays for the next one.
      onFocusOutside={(event) => event.preventDefault()}
    >
      <div className="grid grid-cols-8 font-emoji">
        {COMPOSER_EMOJI.map((emoji) => (
          <button
            key={emoji}
            type="button"
            onClick={() => onPick(emoji)}
            className="h-11 rounded-control text-2xl -outline-offset-2 transition hover:bg-fill-strong active:scale-90"
          >
            {emoji}
          </button>
        ))}
      </div>
    </Popover>
  );
}
