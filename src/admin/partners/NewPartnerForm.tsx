import { X } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useDraft } from "@/core/editing/useDraft";
import { ZUMI_NUMBER_LENGTH } from "@/core/identity/zumiNumber";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { useOptions } from "../panelKit/controls/useOptions";
import { type Account, requireAccount } from "../panelKit/data/api";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { shortId } from "../panelKit/display/figures";
import { FieldPair, RecordCard } from "../panelKit/display/layout";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { createPartner, type LinkChoices, type PartnerTerms } from "./api";
import { PartnerTermsFields } from "./PartnerTermsFields";
import { PARTNER_TYPES, texts } from "./texts";

const SYSTEM_SEGMENT = "0088";

const STARTING_TERMS: PartnerTerms = {
  role: "contest_owner",
  organization_id: null,
  business_keys: [],
  contact_email: null,
  contact_phone: null,
  notes: null,
};

interface NewPartnerFormProps {
  choices: LinkChoices;
  onClose(): void;
}

export function NewPartnerForm({ choices, onClose }: NewPartnerFormProps) {
  const t = useConsoleText();
  const [number, setNumber] = useState("");
  const [account, setAccount] = useState<Account | null>(null);
  const lookup = useConsoleAction({
    run: () => requireAccount(number),
    done: texts.locked,
    onDone: setAccount,
  });

  function submit() {
    if (number.length !== ZUMI_NUMBER_LENGTH) toast.error(t(texts.notElevenDigits));
    else if (number.startsWith(SYSTEM_SEGMENT)) toast.error(t(texts.reservedSegment));
    else lookup.mutate();
  }

  /** Keeps the typed number for the next opening. */
  function cancel() {
    setAccount(null);
    onClose();
  }

  function close() {
    setNumber("");
    cancel();
  }

  return (
    <RecordCard
      title={t(texts.newPartner)}
      aside={<IconButton label={t(words.cancel)} icon={X} onClick={close} />}
    >
      <Form onSubmit={submit}>
        <Field label={t(texts.number)} hint={account && `user_id: ${shortId(account.user_id)}…`}>
          <Input
            inputMode="numeric"
            placeholder="21100000123"
            disabled={account !== null}
            value={number}
            onChange={(event) =>
              setNumber(event.target.value.replace(/\D/g, "").slice(0, ZUMI_NUMBER_LENGTH))
            }
            suffix={
              <Button
                type="submit"
                size="sm"
                variant="soft"
                disabled={account !== null}
                loading={lookup.isPending}
              >
                {t(texts.lookup)}
              </Button>
            }
          />
        </Field>
      </Form>
      {account && <PartnerDetails account={account} choices={choices} onCancel={cancel} onCreated={close} />}
    </RecordCard>
  );
}

interface PartnerDetailsProps {
  account: Account;
  choices: LinkChoices;
  onCancel(): void;
  onCreated(): void;
}

function PartnerDetails({ account, choices, onCancel, onCreated }: PartnerDetailsProps) {
  const t = useConsoleText();
  const optionsOf = useOptions();
  const { draft, edit } = useDraft({
    ...STARTING_TERMS,
    partner_display_name: "",
    partner_type: "individual",
  });
  const name = draft.partner_display_name.trim();
  const create = useConsoleAction({
    run: () =>
      createPartner({
        ...draft,
        partner_display_name: name,
        partner_user_id: account.user_id,
        partner_zumi_number: account.zumi_number,
      }),
    done: texts.created,
    onDone: onCreated,
  });

  return (
    <>
      <FieldPair>
        <Field label={t(texts.displayName)}>
          <Input
            maxLength={LONGEST.external_partners.partner_display_name}
            value={draft.partner_display_name}
            onChange={(event) => edit({ partner_display_name: event.target.value })}
          />
        </Field>
        <Field label={t(texts.type)}>
          <Select
            options={optionsOf(PARTNER_TYPES)}
            value={draft.partner_type}
            onValueChange={(partner_type) => edit({ partner_type })}
          />
        </Field>
      </FieldPair>
      <PartnerTermsFields
        terms={draft}
        choices={choices}
        labels={{ organization: texts.optionalOrganization, splits: texts.splits }}
        onChoose={edit}
        onType={edit}
        onLeave={edit}
      />
      <div className="flex justify-end gap-2">
        <Button size="sm" variant="secondary" onClick={onCancel}>
          {t(words.cancel)}
        </Button>
        <Button
          size="sm"
          loading={create.isPending}
          onClick={() => (name ? create.mutate() : toast.error(t(texts.nameRequired)))}
        >
          {t(texts.create)}
        </Button>
      </div>
    </>
  );
}
