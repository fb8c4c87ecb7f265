/*
 * Shows a scripted chat above the mail status while the user has yet to follow the link. The intro
 * lines come first, then the interest chips until one is chosen, then the lines that
 * `useSmallTalk` keeps. `MailStatus` is keyed by the address, so a new address starts its polling
 * and help state afresh.
 */
import { useState } from "react";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { ScrollingLog } from "@/ui/content/ScrollingLog";
import { AskBox } from "../companion/AskBox";
import { CompanionBubble } from "../companion/CompanionBubble";
import { StagedMessages } from "../companion/StagedMessages";
import { MailStatus, type MailStatusProps } from "./MailStatus";
import { INTERESTS, SMALL_TALK } from "./smallTalk";
import { texts } from "./texts";
import { useSmallTalk } from "./useSmallTalk";

/**
 * Multiplied by the line's index, so the three intro lines get delays of 0, 1000 and 2000 ms.
 */
const INTRO_STEP_MS = 1000;

/**
 * A local part of "annabel" shows as "ann***", while one of three characters or fewer stays whole
 * before the stars. Text without an @, or with nothing on one side of it, comes back unchanged.
 */
function maskEmail(email: string): string {
  const [local, domain] = email.split("@");
  return local && domain ? `${local.slice(0, 3)}***@${domain}` : email;
}

/** Keeps a new user company until the mailed link has been followed. It fills a flex column. */
export function AwaitingEmailPanel(props: MailStatusProps) {
  const { lang, email } = props;
  const talk = useSmallTalk(lang);
  const [draft, setDraft] = useState("");
  // The English line serves as the id in both languages, so switching language changes the text
  // but not the identity of a message.
  const intro = texts
    .intro(maskEmail(email))
    .map((line, index) => ({ id: line.en, text: line[lang], delay: index * INTRO_STEP_MS }));

  return (
    <div className="flex min-h-0 grow flex-col gap-2.5">
      <ScrollingLog label="My AI" revision={talk.lines.length} className="gap-2">
        <StagedMessages messages={intro} resetKey={email} />
        {!talk.interest && (
          <ChipRow wrap className="gap-1.5! *:min-h-8">
            {INTERESTS.map((interest) => (
              <Chip key={interest} onClick={() => talk.choose(interest)}>
                <span aria-hidden>{SMALL_TALK[interest].emoji}</span>
                {SMALL_TALK[interest].label[lang]}
              </Chip>
            ))}
          </ChipRow>
        )}
        {talk.lines.map(({ id, from, text }) => (
          <CompanionBubble key={id} variant={from}>
            {text}
          </CompanionBubble>
        ))}
      </ScrollingLog>
      <MailStatus key={email} {...props} />
      <AskBox
        value={draft}
        onValueChange={setDraft}
        placeholder={texts.placeholder[lang]}
        onSend={() => {
          // `send` gets the trimmed draft before the box is emptied.
          talk.send(draft.trim());
          setDraft("");
        }}
      />
    </div>
  );
}
