import { useWatch } from "react-hook-form";
import { useText } from "@/core/language/useText";
import { Alert } from "@/ui/content/Alert";
import { FormField } from "@/ui/forms/FormField";
import { Textarea } from "@/ui/forms/Textarea";
import { Section } from "@/ui/frame/Section";
import { ConfigInput, ConfigSwitch, FieldCard, useConfigForm } from "./ConfigFields";
import { texts } from "./texts";

const EXAMPLE_PRIZES = '[{"name":"VIP Pass","weight":1},{"name":"Sticker","weight":50}]';

export function ContestTab() {
  const t = useText();
  return (
    <Section title={t(texts.contest)}>
      <FieldCard>
        <ConfigInput
          name="season_name"
          label={texts.seasonName}
          type="text"
          placeholder="Season 1"
          className="col-span-full"
        />
        <ConfigInput name="start_date" label={texts.start} type="datetime-local" />
        <ConfigInput name="end_date" label={texts.end} type="datetime-local" />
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
        <ConfigInput name="price_normal_vote" label={texts.normalPrice} placeholder="2.00" />
        <ConfigInput name="price_lucky_vote" label={texts.luckyPrice} placeholder="20.00" />
        <ConfigInput name="prize_pool" label={texts.prizePool} />
      </FieldCard>
    </Section>
  );
}

export function FreeVotesTab() {
  const t = useText();
  const unlimited = useWatch({ control: useConfigForm().control, name: "unlimited_free_voting" });
  return (
    <Section title={t(texts.freeVotes)}>
      <FieldCard>
        <ConfigSwitch name="free_voting_enabled" on={t(texts.freeOn)} off={t(texts.freeOff)} />
        <ConfigSwitch name="unlimited_free_voting" on={t(texts.unlimitedOn)} off={t(texts.unlimitedOff)} />
      </FieldCard>
      {unlimited ? (
        <Alert variant="warning">{t(texts.allFree)}</Alert>
      ) : (
        <FieldCard>
          <ConfigInput
            name="free_votes_per_day"
            label={texts.perDay}
            placeholder="3"
            className="col-span-full"
          />
          <ConfigInput name="invite_bonus" label={texts.inviteBonus} />
          <ConfigInput name="login_bonus" label={texts.loginBonus} />
        </FieldCard>
      )}
    </Section>
  );
}

export function SpinWheelTab() {
  const t = useText();
  return (
    <Section title={t(texts.wheel)}>
      <FieldCard>
        <ConfigSwitch name="wheel_enabled" on="🟢 Enabled" off="⚫ Disabled" />
        <ConfigInput name="wheel_slots" label={texts.slots} placeholder="8" />
        <ConfigInput name="wheel_cost" label={texts.cost} placeholder="1" />
        <ConfigInput name="wheel_max_spins_per_day" label={texts.maxSpins} placeholder={t(texts.noCap)} />
        <FormField
          form={useConfigForm()}
          name="wheel_prizes"
          label={t(texts.prizes)}
          className="col-span-full"
        >
          {(field) => (
            <Textarea
              rows={6}
              spellCheck={false}
              placeholder={EXAMPLE_PRIZES}
              className="font-mono"
              {...field}
            />
          )}
        </FormField>
      </FieldCard>
    </Section>
  );
}
