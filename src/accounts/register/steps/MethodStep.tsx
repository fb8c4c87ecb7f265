/*
 * Lets the visitor choose how to prove who they are, once the address is known. The biometric and
 * the code choice both go through send, which mails a code and then opens the code screen. The
 * password choice mails nothing and just opens the form. Choice draws the three cards alike, and
 * this step tells it which one is busy.
 */
import { ChevronRight } from "lucide-react";
import type { ComponentProps } from "react";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { CardButton } from "@/ui/content/Card";
import { Spinner } from "@/ui/frame/Spinner";
import { CardStep } from "../../frame/CardStep";
import { EmojiTile } from "../../frame/EmojiTile";
import { texts } from "../texts";
import type { EmailCode } from "../useEmailCode";
import type { Registration } from "../useRegistration";

/**
 * Can be read once on loading, because the entries hold both languages and t picks one on
 * rendering.
 */
const { method } = texts;

export function MethodStep({
  registration,
  emailCode,
}: {
  registration: Registration;
  emailCode: EmailCode;
}) {
  const t = useText();
  const { sending, send } = emailCode;
  // One send blocks all three cards, while the spinner shows on the chosen one alone. A biometric
  // choice on a device without support keeps its spinner there, though the code will not lead to a
  // binding.
  const disabled = sending !== null;
  return (
    <CardStep
      title={t(method.title)}
      description={`${t(texts.email)} · ${registration.email}`}
      backLabel={t(method.back)}
      onBack={() => registration.show("enter_email")}
    >
      <div className="flex flex-col gap-3">
        <Choice
          emoji="🔐"
          text={method.biometric}
          recommended
          busy={sending === "biometric"}
          disabled={disabled}
          onClick={() => send("biometric")}
        />
        <Choice
          emoji="🔑"
          text={method.password}
          disabled={disabled}
          onClick={() => registration.show("form")}
        />
        <Choice
          emoji="📧"
          text={method.code}
          busy={sending === "otp"}
          disabled={disabled}
          onClick={() => send("otp")}
        />
      </div>
    </CardStep>
  );
}

interface ChoiceProps extends ComponentProps<"button"> {
  emoji: string;
  text: { name: Text; caption: Text };
  recommended?: boolean;
  busy?: boolean;
}

/**
 * busy just swaps the arrow for a spinner, so the caller has to pass disabled as well. It reaches
 * the button with onClick in the spread props, which come last and would therefore replace the
 * className.
 */
function Choice({ emoji, text, recommended, busy, ...props }: ChoiceProps) {
  const t = useText();
  return (
    <CardButton variant={recommended ? "accent" : "default"} className="flex items-center gap-3.5" {...props}>
      <EmojiTile>{emoji}</EmojiTile>
      <span className="flex-1">
        <span className="flex flex-wrap items-center gap-x-2 font-semibold">
          {t(text.name)}
          {recommended && <Badge>{t(texts.recommended)}</Badge>}
        </span>
        <span className="mt-0.5 block text-muted text-sm">{t(text.caption)}</span>
      </span>
      {busy ? <Spinner size="sm" /> : <ChevronRight aria-hidden className="size-4 shrink-0 text-subtle" />}
    </CardButton>
  );
}
