/*
 * Renders the name and description of a new group as a controlled form without state of its own.
 * Each edit goes up through `onChange`, and the parent must pass the result back for the field to
 * show it. A counter in each field's hint uses the same limit that caps the input.
 */
import { UsersRound } from "lucide-react";
import { useText } from "@/core/language/useText";
import { IconTile } from "@/ui/content/IconTile";
import { Field } from "@/ui/forms/Field";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { Textarea } from "@/ui/forms/Textarea";
import { lengthOf } from "../../../supabase/functions/_shared/catalogues/lengthOf";
import { LONGEST_GROUP } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { texts } from "./texts";

interface GroupDetails {
  name: string;
  description: string;
}

interface GroupDetailsFormProps {
  /**
   * Lets a submit button outside the form, like the one in `NewGroupChatPage`, name this form in
   * its `form` attribute.
   */
  id: string;
  details: GroupDetails;
  /**
   * Gets a full copy with one field changed and the text untrimmed, so a space typed between two
   * words survives.
   */
  onChange: (details: GroupDetails) => void;
  onSubmit: () => void;
}

export function GroupDetailsForm({ id, details, onChange, onSubmit }: GroupDetailsFormProps) {
  const t = useText();
  const { name, description } = details;
  return (
    <Form id={id} onSubmit={onSubmit}>
      <IconTile icon={UsersRound} tone="brand" size="lg" className="mx-auto my-3 size-20 rounded-full" />
      <Field label={t(texts.groupName)} hint={<Counter text={name} limit={LONGEST_GROUP.name} />}>
        <Input
          autoFocus
          value={name}
          maxLength={LONGEST_GROUP.name}
          placeholder={t(texts.groupNamePlaceholder)}
          onChange={(event) => onChange({ ...details, name: event.target.value })}
        />
      </Field>
      <Field
        label={t(texts.description)}
        hint={<Counter text={description} limit={LONGEST_GROUP.description} />}
      >
        <Textarea
          rows={3}
          value={description}
          maxLength={LONGEST_GROUP.description}
          onChange={(event) => onChange({ ...details, description: event.target.value })}
        />
      </Field>
    </Form>
  );
}

function Counter({ text, limit }: { text: string; limit: number }) {
  // Digits of equal width keep the count from jittering while the user types.
  return <span className="block text-right tabular-nums">{`${lengthOf(text)}/${limit}`}</span>;
}
