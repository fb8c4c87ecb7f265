import { clsx } from "clsx";
import { ArrowUp, Plus } from "lucide-react";
import { type KeyboardEvent, type MouseEvent, useRef, useState } from "react";
import { texts as chatTexts } from "@/core/chat/texts";
import { langCodeOf } from "@/core/language/text";
import { IconButton } from "@/ui/actions/IconButton";
import { isSubmitKey } from "@/ui/forms/isSubmitKey";
import { AttachmentPanel } from "./AttachmentPanel";
import type { ComposerActionKey } from "./attachmentItems";
import { DictationButton } from "./DictationButton";
import { EmojiPicker } from "./EmojiPicker";
import { texts } from "./texts";
import { useTypedText } from "./useTypedText";

export interface ChatComposerProps {
  /** Gets each typed text and each spoken phrase, so calls can overlap. A rejection puts a typed text back. */
  onSend: (text: string) => unknown;
  /** The most characters that the text's destination takes. */
  longest: number;
  isCn?: boolean;
  burnMode?: boolean;
  onAction?: (key: ComposerActionKey) => void;
  hideActionKeys?: readonly ComposerActionKey[];
  placeholder?: string;
  /** Why nothing more can be sent. What was typed stays, to be copied. */
  closedBecause?: string;
  autoFocus?: boolean;
  /** The starting text; a different value later replaces what has been typed. */
  initialText?: string;
  /** While that is too new to have been seen, nothing sends it. */
  isUnseen?: boolean;
  /** Called at every keystroke: keep the text in a ref, or the host redraws as the user types. */
  onTextChange?: (text: string) => void;
  attachmentMode?: "default" | "external_platform";
  /** The bar brings a top hairline, a background and the bottom safe area; a class here overrides them. */
  className?: string;
}

/** The message-entry bar. It knows nothing of conversations: its host decides what a text or an action does. */
export function ChatComposer({
  onSend,
  longest,
  isCn = false,
  burnMode = false,
  onAction,
  hideActionKeys = [],
  placeholder,
  closedBecause,
  autoFocus,
  initialText,
  isUnseen = false,
  onTextChange,
  attachmentMode = "default",
  className,
}: ChatComposerProps) {
  const language = langCodeOf(isCn);
  const draft = useTypedText({ longest, initialText, onTextChange, onSend });
  const rowRef = useRef<HTMLDivElement>(null);
  const moreRef = useRef<HTMLButtonElement>(null);
  const [attachmentsOpen, setAttachmentsOpen] = useState(false);

  function sendOnCtrlEnter(event: KeyboardEvent) {
    if (!(event.ctrlKey || event.metaKey) || !isSubmitKey(event)) return;
    event.preventDefault();
    if (!isUnseen) void draft.send();
  }

  function pressSend(event: MouseEvent<HTMLButtonElement>) {
    // Only a keyboard or a screen reader gives it the focus, which would go with it.
    if (event.currentTarget === document.activeElement) draft.areaRef.current?.focus();
    void draft.send();
  }

  function pickAction(key: ComposerActionKey) {
    // The pressed tile goes with its panel, and a dialog needs something to hand the focus back to.
    moreRef.current?.focus();
    onAction?.(key);
    setAttachmentsOpen(false);
  }

  if (closedBecause) {
    return (
      <div className={clsx("flex flex-col gap-2 px-4 pt-3 pb-safe-3", className)}>
        <p role="alert" className="text-center text-sm text-warning">
          {closedBecause}
        </p>
        {draft.text && (
          <p className="wrap-anywhere max-h-36 select-text overflow-y-auto whitespace-pre-line rounded-card border bg-fill px-3.5 py-2.5">
            {draft.text}
          </p>
        )}
      </div>
    );
  }

  return (
    <div className={clsx("min-w-0 shrink-0 weak:border-t weak:bg-canvas weak:pb-safe", className)}>
      {draft.excess > 0 && (
        <p role="alert" className="px-4 pt-2 text-danger text-sm tabular-nums">
          {chatTexts.tooLong(draft.excess)[language]}
        </p>
      )}
      <div ref={rowRef} className="flex items-end gap-1.5 p-2">
        <DictationButton language={language} onPhrase={onSend} />
        <div
          className={clsx(
            // With large text the picker moves below what is written.
            "flex min-h-11 min-w-0 flex-1 flex-wrap items-end justify-end rounded-sheet border transition",
            burnMode
              ? "border-warning/70 bg-warning-soft focus-within:border-warning"
              : "bg-fill focus-within:border-accent",
          )}
        >
          <label className="min-w-0 flex-1 basis-24 cursor-text py-2.25 pl-4">
            <textarea
              ref={draft.areaRef}
              // biome-ignore lint/a11y/noAutofocus: a chat is opened to write in it
              autoFocus={autoFocus}
              rows={1}
              aria-label={texts.message[language]}
              placeholder={placeholder ?? (burnMode ? texts.burnPlaceholder : texts.placeholder)[language]}
              value={draft.text}
              onChange={(event) => draft.setText(event.target.value)}
              onKeyDown={sendOnCtrlEnter}
              className={clsx(
                "block w-full resize-none text-base/6 text-fg outline-none placeholder:truncate placeholder:text-subtle",
                burnMode && "max-[24rem]:placeholder:text-xs/6! max-sm:placeholder:text-sm/6",
              )}
            />
          </label>
          <div className="flex p-px">
            <EmojiPicker label={texts.emoji[language]} rowRef={rowRef} onPick={draft.insert} />
          </div>
        </div>
        {draft.text.trim() ? (
          <IconButton
            key="send"
            label={texts.send[language]}
            title={texts.sendByKeys[language]}
            icon={ArrowUp}
            variant="primary"
            className={clsx("animate-pop-in", isUnseen && "pointer-events-none")}
            disabled={draft.excess > 0}
            // The text area keeps the focus, so a phone's keyboard stays up between messages.
            onMouseDown={(event) => event.preventDefault()}
            onClick={pressSend}
          />
        ) : (
          <IconButton
            key="more"
            ref={moreRef}
            label={texts.more[language]}
            icon={Plus}
            variant="secondary"
            aria-expanded={attachmentsOpen}
            className="aria-expanded:rotate-45"
            onClick={() => setAttachmentsOpen(!attachmentsOpen)}
          />
        )}
      </div>
      {attachmentsOpen && (
        <AttachmentPanel
          language={language}
          hidden={hideActionKeys}
          unavailable={attachmentMode === "external_platform"}
          onPick={pickAction}
        />
      )}
    </div>
  );
}
