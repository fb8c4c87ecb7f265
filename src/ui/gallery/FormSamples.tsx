/*
 * Shows the form controls of the kit inside one working form. Some are controlled by the state
 * below, others start from a default and keep their own value. Submitting reads none of them and
 * answers with a toast. Two samples depend on each other: reading the terms to their end sets
 * `termsRead`, which unlocks the checkbox that accepts them.
 */
import { ImagePlus, Mail } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { Button } from "../actions/Button";
import { ReadingBox } from "../content/ReadingBox";
import { Checkbox } from "../forms/Checkbox";
import { CodeInput } from "../forms/CodeInput";
import { Field } from "../forms/Field";
import { Form } from "../forms/Form";
import { Input } from "../forms/Input";
import { isSubmitKey } from "../forms/isSubmitKey";
import { PasswordInput } from "../forms/PasswordInput";
import { RadioGroup, RadioGroupItem } from "../forms/RadioGroup";
import { SearchInput } from "../forms/SearchInput";
import { Select } from "../forms/Select";
import { Slider } from "../forms/Slider";
import { Switch } from "../forms/Switch";
import { Textarea } from "../forms/Textarea";
import { useFileChooser } from "../forms/useFileChooser";
import { Section } from "../frame/Section";

/**
 * `value` is what the `language` state holds after a choice, and `label` is what the reader sees.
 */
const languages = [
  { value: "en", label: "English" },
  { value: "zh", label: "中文" },
];

export function FormSamples() {
  const [query, setQuery] = useState("");
  const [language, setLanguage] = useState("");
  // Starts with three digits in place, so that typing goes on from there. `onComplete` is handed
  // the full code, which the toast repeats.
  const [code, setCode] = useState("482");
  const [volume, setVolume] = useState(60);
  // Goes from false to true and never back, so scrolling up again does not lock the checkbox. The
  // terms are one sentence of 72 characters repeated 40 times, 2,880 in all, to give the box
  // something to scroll.
  const [termsRead, setTermsRead] = useState(false);
  // The hook gives two parts that belong together: `picture.input` has to be rendered in the form,
  // and `picture.choose` is what the button calls. The chosen file is not uploaded; its name is
  // shown in a toast. `accept` is a hint to the file dialog, not a check of the file.
  const picture = useFileChooser({ accept: "image/*" }, (file) => toast(file.name));
  return (
    <Section title="Forms">
      <Form onSubmit={() => toast.success("Saved")}>
        <SearchInput value={query} onValueChange={setQuery} />
        <Field label="E-mail" hint="We send a code to this address." required>
          <Input type="email" icon={Mail} placeholder="you@example.com" />
        </Field>
        <Field label="Password" error="Use at least 8 characters.">
          <PasswordInput defaultValue="short" />
        </Field>
        <Field label="Amount" aside="Balance 12,480">
          <Input size="lg" inputMode="decimal" defaultValue="250" suffix="Quon" />
        </Field>
        <Field label="Language">
          <Select value={language} onValueChange={setLanguage} options={languages} placeholder="Choose…" />
        </Field>
        <Field label="Code">
          <CodeInput value={code} onValueChange={setCode} onComplete={(full) => toast(`Checking ${full}`)} />
        </Field>
        <Field label="Message">
          <Textarea
            autoGrow
            placeholder="Enter sends"
            onKeyDown={(event) => {
              // Any other key goes on to the textarea as usual, so typing is not disturbed.
              if (!isSubmitKey(event)) return;
              // Without this, the key that sends would also have its usual effect and put a line
              // break into the message.
              event.preventDefault();
              toast("Sent");
            }}
          />
        </Field>
        <RadioGroup aria-label="Payment" defaultValue="wallet">
          <RadioGroupItem card value="wallet" label="Wallet" description="12,480 Quon available" />
          <RadioGroupItem card value="card" label="Bank card" />
        </RadioGroup>
        {picture.input}
        <Button variant="secondary" icon={ImagePlus} onClick={picture.choose}>
          Choose a picture
        </Button>
        <ReadingBox
          label="Terms"
          hint="Read to the end"
          slackPx={8}
          read={termsRead}
          onRead={() => setTermsRead(true)}
        >
          {"Be kind to the people you write to, and keep your password to yourself. ".repeat(40)}
        </ReadingBox>
        <div>
          <Switch label="Live translation" description="Translate incoming messages" defaultChecked />
          <Checkbox label="I accept the terms" disabled={!termsRead} />
          <Checkbox label="Send me news" defaultChecked />
          <Slider label="Volume" value={volume} onValueChange={setVolume} />
        </div>
        <Button type="submit">Save</Button>
      </Form>
    </Section>
  );
}
