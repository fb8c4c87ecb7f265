import { AfterFirstScreen } from "./AfterFirstScreen";

/**
 * A text that opens with an emoji. The browser looks for a font at the first use of each, which costs
 * the first page as much as its fields do, so that page is painted with only the room for it.
 */
export function EmojiText({ children }: { children: string }) {
  const [emoji, ...words] = children.split(" ");
  return (
    <span>
      <span className="inline-block w-[1.3em] text-center">
        <AfterFirstScreen>{emoji}</AfterFirstScreen>
      </span>{" "}
      {words.join(" ")}
    </span>
  );
}
