import { Delete, Phone, UsersRound, Video, X } from "lucide-react";
import { type ReactElement, useState } from "react";
import { toast } from "sonner";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { isSubmitKey } from "@/ui/forms/isSubmitKey";
import { useComposedText } from "@/ui/forms/useComposedText";
import { Menu, MenuItem } from "@/ui/overlays/Menu";
import { appendKey, dialedNumber, keysIn } from "./dialedNumber";
import type { DialRequest } from "./dialRequest";
import { InterpreterButton } from "./InterpreterButton";
import { KeyPad } from "./KeyPad";
import { padTexts } from "./padTexts";

type CallKind = Omit<DialRequest, "number">;
type Choice = CallKind & { emoji: string; label: Text };

const VIDEO_CHOICES: Choice[] = [
  { emoji: "📹", label: padTexts.plainVideo, mode: "video" },
  { emoji: "🌐", label: padTexts.translatedVideo, mode: "video", variant: "tongsheng" },
  { emoji: "👥", label: padTexts.cloneVideo, mode: "video", variant: "fenshen" },
];

const INTERPRETER_CHOICES: Choice[] = [
  { emoji: "🔊", label: padTexts.standardVoice, mode: "audio", variant: "tongsheng" },
  { emoji: "👤", label: padTexts.clonedVoice, mode: "audio", variant: "fenshen" },
];

interface DesktopDialPadProps {
  onCall: (number: string, mode: CallKind["mode"], variant: CallKind["variant"]) => void;
  onContacts: () => void;
  onClose: () => void;
}

/** Floats over the bottom right of its positioned container. */
export default function DesktopDialPad({ onCall, onContacts, onClose }: DesktopDialPadProps) {
  const t = useText("zhAndTw");
  const [entered, setEntered] = useState("");

  function call({ mode, variant }: CallKind) {
    const number = dialedNumber(entered);
    if (number) onCall(number, mode, variant);
    else toast(t(padTexts.enterNumber));
  }

  const choiceList = (choices: Choice[], trigger: ReactElement) => (
    <Menu side="top" align="center" trigger={trigger}>
      {choices.map((choice) => (
        <MenuItem key={choice.emoji} onSelect={() => call(choice)}>
          <span aria-hidden>{choice.emoji}</span>
          {t(choice.label)}
        </MenuItem>
      ))}
    </Menu>
  );

  return (
    <section
      data-panel
      aria-label={t(padTexts.title)}
      className="absolute right-4 bottom-4 z-nav flex max-h-[calc(100%-2rem)] w-76 origin-bottom-right animate-pop-in flex-col gap-3 rounded-sheet border bg-raised p-4 shadow-float"
    >
      <div className="flex items-center justify-between pl-1">
        <h2 className="font-semibold">{t(padTexts.title)}</h2>
        <IconButton label={t(padTexts.close)} icon={X} size="sm" className="bg-fill" onClick={onClose} />
      </div>
      <div className="flex items-center gap-2">
        <input
          // biome-ignore lint/a11y/noAutofocus: the pad was opened to enter a number, by keyboard too
          autoFocus
          type="tel"
          autoComplete="off"
          aria-label={t(padTexts.number)}
          placeholder={t(padTexts.number)}
          {...useComposedText({
            value: entered,
            onChange: (event) => setEntered(keysIn(event.target.value)),
          })}
          onKeyDown={(event) => isSubmitKey(event) && call({ mode: "audio" })}
          className="h-10 min-w-0 flex-1 rounded-control bg-transparent px-2 text-right text-headline tabular-nums placeholder:font-normal placeholder:text-subtle"
        />
        <IconButton
          label={t(padTexts.backspace)}
          icon={Delete}
          onClick={() => setEntered(entered.slice(0, -1))}
        />
      </div>
      {/* In a low window the keys scroll, and never the number that is about to be called. */}
      <div className="-m-1 min-h-0 overflow-y-auto p-1">
        <KeyPad size="sm" onPress={(digit) => setEntered(appendKey(entered, digit))} />
      </div>
      <div className="flex items-center justify-around pt-1">
        <IconButton label={t(padTexts.contacts)} icon={UsersRound} variant="secondary" onClick={onContacts} />
        {choiceList(VIDEO_CHOICES, <IconButton label={t(padTexts.video)} icon={Video} variant="secondary" />)}
        <IconButton
          label={t(padTexts.call)}
          icon={Phone}
          variant="success"
          size="lg"
          onClick={() => call({ mode: "audio" })}
        />
        {choiceList(INTERPRETER_CHOICES, <InterpreterButton label={t(padTexts.interpreter)} />)}
      </div>
    </section>
  );
}
