import { useQuery } from "@tanstack/react-query";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Field } from "@/ui/forms/Field";
import { Select } from "@/ui/forms/Select";
import { SaveButton } from "../panelKit/controls/buttons";
import { NumberInput } from "../panelKit/controls/NumberInput";
import { plainOptions } from "../panelKit/controls/useOptions";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { useDraft } from "../panelKit/data/useDraft";
import { FieldPair, MetaLine, RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { saveTier, type Tier, tiersQuery } from "./api";
import { tierTexts } from "./texts";

const KYC_LEVELS = ["none", "basic", "full", "enhanced"];

export function NumberTiersTab() {
  const t = useConsoleText();
  const tiers = useQuery(tiersQuery);
  return (
    <>
      <MetaLine>{t(tierTexts.note)}</MetaLine>
      <QueryList cards query={tiers} empty={tierTexts.none}>
        {(tier) => <TierCard key={tier.tier_level} tier={tier} />}
      </QueryList>
    </>
  );
}

function TierCard({ tier }: { tier: Tier }) {
  const t = useConsoleText();
  const { draft, edits, edit, discard } = useDraft(tier);
  const save = useConsoleAction({
    run: () => saveTier(tier.tier_level, edits),
    done: words.saved,
    onDone: discard,
  });
  return (
    <RecordCard
      title={`L${tier.tier_level} · ${t({ en: tier.name_en, zh: tier.name_cn })}`}
      actions={Object.keys(edits).length > 0 && <SaveButton action={save} />}
    >
      <FieldPair>
        <Field label={t(tierTexts.basePrice)}>
          <NumberInput
            min={0}
            value={draft.base_price_usd}
            onValueChange={(usd) => edit({ base_price_usd: usd ?? 0 })}
          />
        </Field>
        <Field label={t(tierTexts.kycLevel)}>
          <Select
            options={plainOptions(KYC_LEVELS)}
            value={draft.required_kyc_level}
            onValueChange={(level) => edit({ required_kyc_level: level })}
          />
        </Field>
        <Checkbox
          label={t(tierTexts.auctionOnly)}
          checked={draft.auction_only}
          onCheckedChange={(on) => edit({ auction_only: on === true })}
        />
        <Checkbox
          label={t(tierTexts.quonEligible)}
          checked={draft.supports_quon}
          onCheckedChange={(on) => edit({ supports_quon: on === true })}
        />
      </FieldPair>
    </RecordCard>
  );
}
