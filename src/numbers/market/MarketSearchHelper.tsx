import { SearchX, Sparkles } from "lucide-react";
import { useOpenMyAIChat } from "@/core/chat/useOpenMyAIChat";
import { formatZumiNumber, ZUMI_NUMBER_LENGTH } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { EmptyState } from "@/ui/frame/EmptyState";
import { SuggestedNumbers } from "./SuggestedNumbers";
import { lookUpRequest } from "./suggestions";
import { texts } from "./texts";

const BIRTHDAY_LENGTH = 8;

/** What to try when a search has found nothing. */
export function MarketSearchHelper({ search }: { search: string }) {
  const t = useText();
  const openMyAIChat = useOpenMyAIChat(t(texts.logIn));
  const askAbout = (number: string) => openMyAIChat(lookUpRequest(number));

  function advice() {
    if (!/^\d+$/.test(search)) return { description: t(texts.tryDigits) };
    if (search.length > ZUMI_NUMBER_LENGTH) return { description: t(texts.tooLong) };
    if (search.length === ZUMI_NUMBER_LENGTH) {
      const action = (
        <Button icon={Sparkles} onClick={() => askAbout(search)}>
          {t(texts.quoteFirstHand(formatZumiNumber(search)))}
        </Button>
      );
      return { action };
    }
    const action = (
      <SuggestedNumbers
        digits={search}
        onPick={askAbout}
        lead={t(search.length === BIRTHDAY_LENGTH ? texts.embedBirthday : texts.pad)}
        note={t(texts.tapToQuote)}
      />
    );
    return { action };
  }

  return <EmptyState icon={SearchX} title={t(texts.noMatches)} className="px-0 py-4" {...advice()} />;
}
