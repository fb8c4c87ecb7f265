import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { excessOf } from "@/platform/text/excessOf";
import { withFailedText } from "./unsentText";

/** Six lines of 24 px. */
const MAX_HEIGHT_PX = 144;

interface TypedTextOptions {
  longest: number;
  initialText?: string;
  onTextChange?: (text: string) => void;
  onSend: (text: string) => unknown;
}

/** The text being typed: its text area, the caret, and handing it on. */
export function useTypedText({ longest, initialText, onTextChange, onSend }: TypedTextOptions) {
  const areaRef = useRef<HTMLTextAreaElement>(null);
  const [text, setText] = useState(initialText ?? "");

  const [givenText, setGivenText] = useState(initialText);
  if (initialText !== givenText) {
    setGivenText(initialText);
    if (initialText !== undefined) setText(initialText);
  }

  const report = useEffectEvent((current: string) => onTextChange?.(current));
  useEffect(() => {
    report(text);
  }, [text]);

  useLayoutEffect(() => {
    const area = areaRef.current;
    // A browser puts the caret before a text that was there from the start. The check keeps a phone's keyboard down.
    if (area === document.activeElement) area?.setSelectionRange(area.value.length, area.value.length);
  }, []);

  useLayoutEffect(() => {
    const area = areaRef.current;
    if (!area) return;
    area.style.height = "auto";
    // An empty area would measure its placeholder, which can wrap.
    const content = text ? area.scrollHeight : 0;
    if (content) area.style.height = `${Math.min(content, MAX_HEIGHT_PX)}px`;
    area.style.overflowY = content > MAX_HEIGHT_PX ? "auto" : "hidden";
  }, [text]);

  const excess = excessOf(text, longest);

  async function send() {
    const message = text.trim();
    if (!message || excess) return;
    setText("");
    try {
      await onSend(message);
    } catch {
      setText((typedMeanwhile) => withFailedText(message, typedMeanwhile));
    }
  }

  function insert(piece: string) {
    const area = areaRef.current;
    const start = area?.selectionStart ?? text.length;
    const end = area?.selectionEnd ?? text.length;
    setText(text.slice(0, start) + piece + text.slice(end));
    requestAnimationFrame(() => {
      area?.focus();
      area?.setSelectionRange(start + piece.length, start + piece.length);
    });
  }

  return { areaRef, text, setText, excess, send, insert };
}
