/*
 * Lets an admin appoint the owner of a country division and lists the existing divisions with a
 * switch and a delete button. The panel runs the divisions query once and shares it: the list
 * renders it, and the form searches it for a row with the typed country. Each form value is
 * derived from the raw draft on every render, so the hints, the checks and the call all see the
 * same code and number.
 */
import { useQuery } from "@tanstack/react-query";
import { toast } from "sonner";
import { useDraft } from "@/core/editing/useDraft";
import { findCountry, readCountryCode } from "@/core/identity/countries";
import { typedNumberQuery } from "@/core/identity/findByNumber";
import { normalizeCallNumber } from "@/core/identity/zumiNumber";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Switch } from "@/ui/forms/Switch";
import { RemoveButton } from "../panelKit/controls/buttons";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { CardGrid, FieldPair, Mono, RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { words } from "../panelKit/texts";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { appointDivisionOwner, type Division, deleteDivision, divisionsQuery, switchDivision } from "./api";
import { divisionTexts } from "./texts";

export default function CountryDivisionsPanel() {
  const divisions = useQuery(divisionsQuery);
  return (
    <CardGrid>
      <AppointmentForm divisions={divisions.data} />
      <QueryList query={divisions} empty={divisionTexts.none}>
        {(division) => <DivisionRow key={division.country_code} division={division} />}
      </QueryList>
    </CardGrid>
  );
}

/**
 * The list is undefined until the query has loaded, so it defaults to empty and the form works
 * meanwhile, though it then finds no existing division.
 */
function AppointmentForm({ divisions = [] }: { divisions: Division[] | undefined }) {
  const t = useConsoleText();
  const { draft, edit, discard } = useDraft({ code: "", number: "" });
  // An unreadable code becomes an empty string, which submit treats as "not a known country". The
  // input keeps the raw text, so half-typed codes aren't wiped.
  const code = readCountryCode(draft.code) ?? "";
  const country = findCountry(code);
  const number = normalizeCallNumber(draft.number);
  // Looks up the typed number as it changes and shows the display name as a hint, so the admin can
  // see whose number it is before submitting. The hint is no condition: submit doesn't wait for
  // it.
  const name = useQuery(typedNumberQuery(number)).data?.display_name;
  const appoint = useConsoleAction({
    // Passes along the row already held for this country, or undefined if there is none. The
    // comparison uses the code from readCountryCode, not the raw text.
    run: () =>
      appointDivisionOwner(
        code,
        number,
        divisions.find(({ country_code }) => country_code === code),
      ),
    done: divisionTexts.added,
    refusals: { user_not_found: divisionTexts.numberUnknown },
    onDone: discard,
  });

  // The checks run from the country to the number and stop at the first failure, so one message
  // shows at a time and the call goes out only when all pass.
  function submit() {
    const typed = draft.code.trim();
    // Tests the shape before the meaning. "1x" fails here as a badly formed code, while two
    // letters that readCountryCode doesn't know pass this line and get the unknown-country
    // message, which quotes what was typed.
    if (!/^[a-z]{2}$/i.test(typed)) toast.error(t(divisionTexts.badCode));
    else if (!code) toast.error(t(words.unknownCountry(typed)));
    else if (!number) toast.error(t(divisionTexts.numberMissing));
    else appoint.mutate();
  }

  return (
    <Form onSubmit={submit}>
      <RecordCard
        title={t(divisionTexts.form)}
        actions={
          <Button type="submit" size="sm" loading={appoint.isPending}>
            {t(divisionTexts.submit)}
          </Button>
        }
      >
        <FieldPair>
          <Field label="country_code" hint={country && t(country)}>
            <Input
              placeholder="CN / US / SG"
              maxLength={2}
              value={draft.code}
              onChange={(event) => edit({ code: event.target.value })}
            />
          </Field>
          <Field label="Zumi number" hint={name}>
            <Input
              placeholder="00880099xxx"
              inputMode="numeric"
              value={draft.number}
              onChange={(event) => edit({ number: event.target.value })}
            />
          </Field>
        </FieldPair>
      </RecordCard>
    </Form>
  );
}

/**
 * Switch and delete are separate actions, each tied to this row's country code, which also serves
 * as the list key.
 */
function DivisionRow({ division }: { division: Division }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  const code = division.country_code;
  // The switch shows division.active from the query and keeps no state of its own. Its new
  // position is passed straight to mutate, so true activates the division and false deactivates
  // it.
  const toggle = useConsoleAction({ run: (active: boolean) => switchDivision(code, active) });
  const remove = useConsoleAction({ run: () => deleteDivision(code), done: words.deleted });
  return (
    <ListRow
      leading={<Badge variant="accent">{code}</Badge>}
      title={<Mono>{division.owner_zumi_number}</Mono>}
      description={date(division.created_at, "date")}
      trailing={
        <>
          <Switch
            aria-label={`${t(words.active)} ${code}`}
            checked={division.active}
            onCheckedChange={toggle.mutate}
          />
          <RemoveButton action={remove} question={divisionTexts.confirmDelete(code)} />
        </>
      }
    />
  );
}
