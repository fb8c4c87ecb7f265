/*
 * Offers a button that adds a voiceover, and turns into a card for hearing, rewriting and speaking
 * its script once there is something to show. The voiceover's state and actions come from
 * useVoiceover through the one prop; the block itself only remembers whether its add button was
 * pressed. Typing goes to edit, the microphone button starts and stops dictation, and submitting
 * the form calls generate.
 */
import { Mic, RotateCcw, Square, X } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { Form } from "@/ui/forms/Form";
import { Textarea } from "@/ui/forms/Textarea";
import { LONGEST_VOICEOVER_SCRIPT } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { texts } from "./texts";
import type { useVoiceover } from "./useVoiceover";

/**
 * Serves as a callback ref: React calls it with the card once that is mounted, and with null when
 * it goes. It stands outside the component to stay the same function, since a new one at each
 * render would be called again and scroll each time. With "nearest", a card already in full view
 * does not move.
 */
const reveal = (card: HTMLElement | null) => card?.scrollIntoView({ block: "nearest" });

export function VoiceoverBlock({ voiceover }: { voiceover: ReturnType<typeof useVoiceover> }) {
  const t = useText();
  const { url, script, isEdited, edit, dictation, busy, generate, rerecord, close } = voiceover;
  const { isListening, isRequesting, error } = dictation;
  // Stays false for a card that is there from the start, so that merely opening the review does
  // not scroll the panel to it.
  const [askedFor, setAskedFor] = useState(false);

  // Does not wait for the result. The card appears, and is scrolled to, when a later render has
  // something to show in it.
  function add() {
    setAskedFor(true);
    void generate();
  }

  // Any one of these keeps the card open. The error is among them because its message and retry
  // button stand inside the card. busy is not: while a first voiceover is being made, the button
  // stays and shows that it is loading.
  if (!url && !isEdited && !isListening && !isRequesting && !error) {
    return (
      <Button block size="sm" variant="soft" icon={Mic} loading={busy} onClick={add}>
        {t(busy ? texts.addingVoiceover : texts.addVoiceover)}
      </Button>
    );
  }

  // An edit changes the label and also frees the submit button, which is disabled while dictation
  // listens or when a script that is not empty is unedited. So an untouched "Hello" cannot be
  // submitted again, a changed one can, and so can an untouched empty script.
  const regenerate = isEdited ? texts.regenerateEdited : texts.regenerate;
  return (
    // What was just asked for opens below the panel's edge.
    <Card ref={askedFor ? reveal : null} variant="inset" padding="sm" className="flex flex-col gap-2">
      <div className="-my-1 flex items-center gap-2">
        <Mic aria-hidden className="size-4 text-accent" />
        <h3 className="flex-1 font-medium text-sm">{t(texts.voiceover)}</h3>
        <IconButton size="sm" label={t(texts.rerecord)} icon={RotateCcw} disabled={busy} onClick={rerecord} />
        <IconButton size="sm" label={t(texts.closeVoiceover)} icon={X} disabled={busy} onClick={close} />
      </div>
      {/* biome-ignore lint/a11y/useMediaCaption: its script stands right below */}
      {url && <audio controls src={url} className="h-10 w-full" />}
      <Form onSubmit={generate} className="gap-2">
        <Textarea
          rows={2}
          aria-label={t(texts.script)}
          placeholder={t(texts.script)}
          maxLength={LONGEST_VOICEOVER_SCRIPT}
          value={script}
          onChange={(event) => edit(event.target.value)}
        />
        <div className="flex gap-2">
          <Button
            size="sm"
            variant={isListening ? "danger" : "outline"}
            icon={isListening ? Square : Mic}
            title={t(texts.recordNarration)}
            loading={isRequesting}
            disabled={busy}
            onClick={isListening ? dictation.stop : dictation.start}
          >
            {t(isListening ? texts.stop : texts.speak)}
          </Button>
          <Button
            type="submit"
            size="sm"
            variant="soft"
            className="flex-1"
            loading={busy}
            disabled={isListening || (!isEdited && script !== "")}
          >
            {t(busy ? texts.regenerating : regenerate)}
          </Button>
        </div>
      </Form>
      {isListening && (
        <p role="status" className="text-accent text-xs">
          {t(texts.listening)}
        </p>
      )}
      {error && (
        <Alert
          variant="destructive"
          action={
            <Button size="sm" variant="outline" disabled={busy} onClick={dictation.start}>
              {t(texts.retry)}
            </Button>
          }
        >
          {error}
        </Alert>
      )}
    </Card>
  );
}
