import { X } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { type Draft, useDraft } from "@/core/editing/useDraft";
import { ZUMI_NUMBER_LENGTH } from "@/core/identity/zumiNumber";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Select } from "@/ui/forms/Select";
import { digitsOf } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { useOptions } from "../panelKit/controls/useOptions";
import { requireAccount } from "../panelKit/data/api";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { useConsoleDeed } from "../panelKit/data/useConsoleDeed";
import { shortId } from "../panelKit/display/figures";
import { FieldPair, RecordCard } from "../panelKit/display/layout";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type NewPartner, newPartner } from "./api";
import { PartnerTermsFields } from "./PartnerTermsFields";
import { PARTNER_TYPES, texts } from "./texts";

const SYSTEM_SEGMENT = "0088";

type Details = Omit<NewPartner, "partner_user_id" | "partner_zumi_number">;

const NO_DETAILS: Details = {
  partner_display_name: "",
  partner_type: "individual",
  role: "contest_owner",
  organization_id: null,
  business_keys: [],
  contact_email: null,
  contact_phone: null,
  notes: null,
};

interface NewPartnerFormProps {
  businessKeys: string[];
  /** A partner whose registration turned out to have failed is in the form again. */
  onRestored(): void;
  onClose(): void;
}

export function NewPartnerForm({ businessKeys, onRestored, onClose }: NewPartnerFormProps) {
  const t = useConsoleText();
  const [number, setNumber] = useState("");
  const [userId, setUserId] = useState<string | null>(null);
  const details = useDraft(NO_DETAILS);
  const lookup = useConsoleAction({
    run: () => requireAccount("*", number),
    done: texts.locked,
    onDone: ({ user_id }) => setUserId(user_id),
  });
  const create = useConsoleDeed(newPartner(), {
    done: texts.created,
    onDone: close,
    restore({ partner_user_id, partner_zumi_number, ...typed }) {
      setNumber(partner_zumi_number);
      setUserId(partner_user_id);
      details.edit(typed);
      onRestored();
    },
  });

  function submit() {
    if (number.length !== ZUMI_NUMBER_LENGTH) toast.error(t(texts.notElevenDigits));
    else if (number.startsWith(SYSTEM_SEGMENT)) toast.error(t(texts.reservedSegment));
    else lookup.mutate();
  }

  function register(partner_user_id: string) {
    const partner_display_name = details.draft.partner_display_name.trim();
    if (!partner_display_name) toast.error(t(texts.nameRequired));
    else
      create.mutate({ ...details.draft, partner_display_name, partner_user_id, partner_zumi_number: number });
  }

  /** Keeps the typed number for the next opening. */
  function cancel() {
    setUserId(null);
    details.discard();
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
        <Field label={t(texts.number)} hint={userId && `user_id: ${shortId(userId)}…`}>
          <Input
            inputMode="numeric"
            placeholder="21100000123"
            readOnly={lookup.isPending}
            disabled={userId !== null}
            value={number}
            onChange={(event) => setNumber(digitsOf(event.target.value).slice(0, ZUMI_NUMBER_LENGTH))}
            suffix={
              <Button
                type="submit"
                size="sm"
                variant="soft"
                disabled={userId !== null}
                loading={lookup.isPending}
              >
                {t(texts.lookup)}
              </Button>
            }
          />
        </Field>
      </Form>
      {userId && (
        <Form onSubmit={() => register(userId)}>
          <PartnerDetails details={details} businessKeys={businessKeys} />
          <div className="flex justify-end gap-2">
            <Button size="sm" variant="secondary" onClick={cancel}>
              {t(words.cancel)}
            </Button>
            <Button type="submit" size="sm" loading={create.isPending}>
              {t(texts.create)}
            </Button>
          </div>
        </Form>
      )}
    </RecordCard>
  );
}

function PartnerDetails({
  details: { draft, edit },
  businessKeys,
}: {
  details: Draft<Details>;
  businessKeys: string[];
}) {
  const t = useConsoleText();
  const optionsOf = useOptions();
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
        businessKeys={businessKeys}
        labels={{ organization: texts.optionalOrganization, splits: texts.splits }}
        onChoose={edit}
        onType={edit}
        onLeave={edit}
      />
    </>
  );
}
