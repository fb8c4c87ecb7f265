import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { Field } from "@/ui/forms/Field";
import { Textarea } from "@/ui/forms/Textarea";
import { Section } from "@/ui/frame/Section";
import { ConfigInput, ConfigSwitch, FieldCard, useSeasonDraft } from "./ConfigFields";
import { texts } from "./texts";

const EXAMPLE_PRIZES = '[{"name":"VIP Pass","weight":1},{"name":"Sticker","weight":50}]';

export function ContestTab() {
  const t = useText();
  return (
    <Section title={t(texts.contest)} description={t(texts.startsLive)}>
      <FieldCard>
        <ConfigInput name="season_name" type="text" placeholder="Season 1" className="col-span-full" />
        <ConfigInput name="start_date" type="datetime-local" />
        <ConfigInput name="end_date" type="datetime-local" />
        <ConfigSwitch name="is_active" on="🟢 LIVE" off="⚫ Inactive" />
      </FieldCard>
    </Section>
  );
}

export function PricingTab() {
  const t = useText();
  return (
    <Section title={t(texts.pricing)}>
      <FieldCard>
        <ConfigInput name="price_normal_vote" placeholder="2.00" />
        <ConfigInput name="price_lucky_vote" placeholder="20.00" />
        <ConfigInput name="prize_pool" />
      </FieldCard>
    </Section>
  );
}

export function FreeVotesTab() {
  const t = useText();
  const { draft } = useSeasonDraft();
  return (
    <Section title={t(texts.freeVotes)}>
      <FieldCard>
        <ConfigSwitch name="free_voting_enabled" on={t(texts.freeOn)} off={t(texts.freeOff)} />
        <ConfigSwitch name="unlimited_free_voting" on={t(texts.unlimitedOn)} off={t(texts.unlimitedOff)} />
      </FieldCard>
      {draft.unlimited_free_voting ? (
        <Alert variant="warning">{t(texts.allFree)}</Alert>
      ) : (
        <FieldCard>
          <ConfigInput name="free_votes_per_day" placeholder="3" className="col-span-full" />
          <ConfigInput name="invite_bonus" />
          <ConfigInput name="login_bonus" />
          <p className="col-span-full text-muted text-sm">{t(texts.noBonusYet)}</p>
        </FieldCard>
      )}
    </Section>
  );
}

export function SpinWheelTab() {
  const t = useText();
  const { draft, edit } = useSeasonDraft();
  return (
    <Section title={t(texts.wheel)} description={t(texts.spinsAreFree)}>
      <FieldCard>
        <ConfigSwitch name="wheel_enabled" on="🟢 Enabled" off="⚫ Disabled" />
        <ConfigInput name="wheel_slots" placeholder="8" />
        <ConfigInput name="wheel_cost" placeholder="1" />
        <ConfigInput name="wheel_max_spins_per_day" placeholder={t(texts.noCap)} />
        <Field label={t(texts.prizes)} className="col-span-full">
          <Textarea
            rows={6}
            spellCheck={false}
            placeholder={EXAMPLE_PRIZES}
            className="font-mono"
            value={draft.wheel_prizes}
            onChange={({ target }) => edit({ wheel_prizes: target.value })}
          />
        </Field>
      </FieldCard>
    </Section>
  );
}
