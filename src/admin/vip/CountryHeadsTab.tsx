/*
 * Lists the country heads, appoints new ones and revokes existing ones. The tab knows only whether
 * the form is shown. The form keeps its own input, checks it, runs the appointing deed and calls
 * onAppointed when that is done, which closes it. Each row carries its own revoke action behind a
 * confirming button.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { readCountryCode } from "@/core/identity/countries";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { ListRow } from "@/ui/content/ListRow";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Section } from "@/ui/frame/Section";
import { RemoveButton } from "../panelKit/controls/buttons";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { useConsoleDeed } from "../panelKit/data/useConsoleDeed";
import { FieldPair, Mono } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type CountryHead, countryHeadsQuery, newCountryHead, revokeCountryHead } from "./api";
import { headTexts, refusals } from "./texts";

export function CountryHeadsTab() {
  const t = useConsoleText();
  const heads = useQuery(countryHeadsQuery);
  // Hiding the form unmounts it, so whatever was typed is dropped and it opens empty the next
  // time.
  const [appointing, setAppointing] = useState(false);
  return (
    <Section
      title={t(headTexts.title)}
      action={
        <Button size="sm" icon={Plus} aria-expanded={appointing} onClick={() => setAppointing(!appointing)}>
          {t(headTexts.appoint)}
        </Button>
      }
    >
      {appointing && <AppointHeadForm onAppointed={() => setAppointing(false)} />}
      <QueryList query={heads} empty={headTexts.none}>
        {(head) => <HeadRow key={head.id} head={head} />}
      </QueryList>
    </Section>
  );
}

function AppointHeadForm({ onAppointed }: { onAppointed(): void }) {
  const t = useConsoleText();
  const [userId, setUserId] = useState("");
  const [country, setCountry] = useState("");
  // VALIDATION_ERROR comes after the shared refusals and so overrides any entry they have for it.
  // A refusal by the server then reads the same as one by the check in submit.
  const appoint = useConsoleDeed(newCountryHead(), {
    done: headTexts.appointed,
    refusals: { ...refusals, VALIDATION_ERROR: headTexts.badInput },
    onDone: onAppointed,
  });

  function submit() {
    // A falsy code means that the typed text could not be read as a country, and it is refused
    // just as an empty user id is.
    const code = readCountryCode(country);
    // The id is trimmed for the test and again for the deed, so an id of nothing but spaces is
    // refused and spaces pasted around one are not sent. A refusal shows only the toast and leaves
    // the input in place to be corrected.
    if (userId.trim() && code) appoint.mutate({ user_id: userId.trim(), country_code: code });
    else toast.error(t(headTexts.badInput));
  }

  // The country field takes two characters at most and turns them into capitals as they are typed,
  // so "cn" is already "CN" when submit reads it. Submitting goes through the form's own handler,
  // not through a click handler on the button.
  return (
    <Card>
      <Form onSubmit={submit}>
        <FieldPair>
          <Field label={t(headTexts.userId)}>
            <Input value={userId} onChange={(event) => setUserId(event.target.value)} />
          </Field>
          <Field label={t(headTexts.country)}>
            <Input
              maxLength={2}
              value={country}
              onChange={(event) => setCountry(event.target.value.toUpperCase())}
            />
          </Field>
        </FieldPair>
        <Button type="submit" size="sm" className="self-end" loading={appoint.isPending}>
          {t(headTexts.submit)}
        </Button>
      </Form>
    </Card>
  );
}

function HeadRow({ head }: { head: CountryHead }) {
  // Each row has its own action, so one revocation in progress does not mark the other rows as
  // busy. It goes by the id of the appointment, not by that of the user.
  const revoke = useConsoleAction({ run: () => revokeCountryHead(head.id), done: words.revoked });
  // The user's number is read from the joined user without a guard, so the heads query has to
  // bring a user along with each head.
  return (
    <ListRow
      leading={<Badge variant="accent">{head.country_code}</Badge>}
      title={<Mono>{head.user.zumi_number}</Mono>}
      description={`V:${head.v_quota_used} V1:${head.v1_quota_used} V2:${head.v2_quota_used} V3:${head.v3_quota_used}`}
      trailing={
        <RemoveButton action={revoke} question={headTexts.confirmRevoke} confirmLabel={headTexts.revoke} />
      }
    />
  );
}
