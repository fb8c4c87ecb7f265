import { useQuery } from "@tanstack/react-query";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Field } from "@/ui/forms/Field";
import { NumberInput } from "@/ui/forms/NumberInput";
import { Select } from "@/ui/forms/Select";
import { SaveButton } from "../panelKit/controls/buttons";
import { plainOptions } from "../panelKit/controls/useOptions";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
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
  const edits = useDraft(tier);
  const { draft, edit } = edits;
  const save = useConsoleAction({
    run: () => saveTier(tier.tier_level, edits.toSave(draft)),
    done: words.saved,
    onDone: edits.saved,
  });
  return (
    <RecordCard
      title={`L${tier.tier_level} · ${t({ en: tier.name_en, zh: tier.name_cn })}`}
      description={draft.base_price_usd !== tier.base_price_usd && t(tierTexts.pricesStay)}
      actions={edits.changed && <SaveButton action={save} />}
    >
      <FieldPair>
        <Field label={t(tierTexts.basePrice)}>
          <NumberInput
            required
            value={draft.base_price_usd}
            onValueChange={(usd) => edit({ base_price_usd: usd })}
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
      <ConflictNotice
        draft={edits}
        labels={{
          base_price_usd: t(tierTexts.basePrice),
          required_kyc_level: t(tierTexts.kycLevel),
          auction_only: t(tierTexts.auctionOnly),
          supports_quon: t(tierTexts.quonEligible),
        }}
      />
    </RecordCard>
  );
}
