/*
 * A one-line form that hands its trimmed text to onSend and empties itself at once, without
 * waiting for the outcome. The dialogue drops a reply that arrives while it is busy, so the button
 * is disabled then; otherwise the typed text would be cleared and lost.
 */
import { ArrowUp } from "lucide-react";
import { useState } from "react";
import { IconButton } from "@/ui/actions/IconButton";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";

interface ReplyFormProps {
  placeholder: string;
  autoFocus?: boolean;
  busy: boolean;
  onSend: (text: string) => void;
}

export function ReplyForm({ placeholder, autoFocus, busy, onSend }: ReplyFormProps) {
  const [text, setText] = useState("");

  function send() {
    onSend(text.trim());
    setText("");
  }

  return (
    <Form onSubmit={send} className="flex-row items-center gap-2">
      <Input
        autoFocus={autoFocus}
        autoComplete="off"
        autoCapitalize="none"
        enterKeyHint="send"
        aria-label={placeholder}
        placeholder={placeholder}
        value={text}
        onChange={(event) => setText(event.target.value)}
      />
      <IconButton
        type="submit"
        variant="primary"
        label="Send"
        icon={ArrowUp}
        disabled={busy || !text.trim()}
      />
    </Form>
  );
}
