/*
 * Offers ways on when a search finds nothing. It names what was searched for, suggests full
 * numbers if the query is a run of digits that is too short, and always offers browsing or asking
 * for a new number. Picks and requests go back to the assistant as sentences through onAsk.
 */
import { useText } from "@/core/language/useText";
import { SECONDARY_PATH } from "@/numbers/listings/paths";
import { SuggestedNumbers } from "@/numbers/market/SuggestedNumbers";
import { completions, lookUpRequest } from "@/numbers/market/suggestions";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { textRule, searchTexts as texts } from "../texts";
import { type Conditions, summarise } from "./conditions";

type Ask = (text: string) => unknown;

export function NothingFound({ conditions, onAsk }: { conditions: Conditions; onAsk: Ask }) {
  const t = useText(textRule);
  // Completions appear for 1 to 10 digits: "88" gets them, while an empty query, "8*8" or a full
  // 11 digits do not.
  const { query } = conditions;
  return (
    <>
      <p className="text-sm">{t(texts.nothing(query || summarise(conditions, t)))}</p>
      {/^\d{1,10}$/.test(query) && <Completions digits={query} onAsk={onAsk} />}
      <div className="flex flex-wrap gap-2">
        <ButtonLink size="sm" variant="outline" to={SECONDARY_PATH}>
          {t(texts.browseAll)}
        </ButtonLink>
        <Button size="sm" className="grow" onClick={() => onAsk(t(texts.askForNew))}>
          {t(texts.seeNew)}
        </Button>
      </div>
    </>
  );
}

/**
 * Completes the digits to full numbers; picking one asks the assistant to look it up. Eight digits
 * that begin with 19 or 20, such as 19900101, are introduced as a birthday. "88" gets the general
 * lead.
 */
function Completions({ digits, onAsk }: { digits: string; onAsk: Ask }) {
  const t = useText(textRule);
  return (
    <Card variant="inset" padding="sm" className="flex flex-col gap-2 text-muted text-xs">
      <p className="font-medium text-fg">{t(texts.noResale(digits))}</p>
      <p>{t(texts.howToComplete(completions(digits).length > 0))}</p>
      <SuggestedNumbers
        digits={digits}
        onPick={(number) => onAsk(lookUpRequest(number))}
        lead={t(/^(19|20)\d{6}$/.test(digits) ? texts.birthday : texts.completed)}
        note={t(texts.tapToCheck)}
      />
    </Card>
  );
}
