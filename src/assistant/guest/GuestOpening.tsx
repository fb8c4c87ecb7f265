import { Sparkles, TicketCheck } from "lucide-react";
import { Card } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { ChatBubble } from "../bubble/ChatBubble";
import { Halo } from "../companion/Halo";
import type { CompanionLanguage } from "../companion/language";
import { texts } from "./texts";

interface GuestOpeningProps {
  lang: CompanionLanguage;
  refCode?: string;
  inviterName?: string;
}

/** What stands above every guest's turns. */
export function GuestOpening({ lang, refCode, inviterName }: GuestOpeningProps) {
  return (
    <>
      <Halo className="mx-auto mt-14 mb-8">
        <IconTile icon={Sparkles} tone="brand" size="lg" className="rounded-full" />
      </Halo>
      {texts.opening.map((line) => (
        <ChatBubble key={line.en} compact role="assistant" content={line[lang]} />
      ))}
      {refCode && (
        <Card variant="accent" padding="sm" className="ml-10 flex w-fit max-w-[80%] items-center gap-3 pr-5">
          <IconTile icon={TicketCheck} />
          <div className="wrap-anywhere min-w-0">
            <p className="text-muted text-xs">
              {texts.inviteCode[lang]}
              {inviterName && ` · ${inviterName}`}
            </p>
            <p className="font-bold text-xl tabular-nums tracking-wide">{refCode}</p>
          </div>
        </Card>
      )}
    </>
  );
}
