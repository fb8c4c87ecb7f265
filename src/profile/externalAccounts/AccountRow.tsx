/*
 * Shows one outside platform as a settings row, with its linked name and the control to link or
 * unlink it. Linking asks the backend for the next step, which sends the user to an address, hands
 * a code to the parent or reports that the account is already linked. WhatsApp differs in that a
 * number is typed and checked before the request. The parent owns the list of accounts and is
 * asked to read it again after a change.
 */
import { useMutation } from "@tanstack/react-query";
import { Check, Mail } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useOnceShown } from "@/core/async/useOnceShown";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { PlatformMark } from "@/messaging/outside/PlatformMark";
import { OUTSIDE_PLATFORMS } from "@/messaging/outside/platforms";
import { Button } from "@/ui/actions/Button";
import { IconTile } from "@/ui/content/IconTile";
import { ListRow } from "@/ui/content/ListRow";
import { Form } from "@/ui/forms/Form";
import { Input } from "@/ui/forms/Input";
import { confirm } from "@/ui/overlays/confirm";
import { withoutPunctuation } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { type Platform, startBinding, unlinkAccount } from "./api";
import { gmailRefusals, refusals, texts } from "./texts";
import type { Verification } from "./VerificationCard";

/**
 * An optional plus, then 8 to 15 digits of which the first is not zero. So +61400000000 passes
 * with its 11 digits, while 0400000000, written without a country code, fails.
 */
const WHATSAPP_NUMBER = /^\+?[1-9]\d{7,14}$/;

interface AccountRowProps {
  platform: Platform;
  name: string;
  /** Missing while the platform is not bound. */
  account?: { id: string; external_username: string | null };
  onCode(verification: Verification): void;
  /** Reads the accounts again. */
  onChanged(): void;
}

export function AccountRow({ platform, name, account, onCode, onChanged }: AccountRowProps) {
  const t = useText();
  const onceShown = useOnceShown();
  const [typed, setTyped] = useState("");
  // The field keeps what was typed; this form of it is what gets tested and sent.
  const number = withoutPunctuation(typed);
  // Undefined for a platform outside the messenger list. The row then counts as a mailbox, with
  // its own icon, its own refusal texts and a check mark in place of the unlink button.
  const messenger = OUTSIDE_PLATFORMS.find((candidate) => candidate.name === platform);
  const isWhatsApp = platform === "whatsapp";

  const bind = useMutation({
    mutationFn: () => startBinding(platform, isWhatsApp ? number : undefined),
    // Each kind of step is told by the field it carries. The first two return early, because
    // nothing is linked yet; what remains is an account that was linked already, so the list is
    // read again.
    onSuccess(step) {
      if ("url" in step) return onceShown(() => location.assign(step.url));
      if ("token" in step) return onCode({ ...step, label: messenger?.label ?? name });
      toast.success(t(texts.linked));
      onChanged();
    },
    onError: (error) => toast.error(explainFailure(error, messenger ? refusals : gmailRefusals)),
  });
  const unlink = useMutation({
    mutationFn: unlinkAccount,
    onSuccess() {
      toast.success(t(texts.unlinked));
      onChanged();
    },
    onError: (error) => toast.error(explainFailure(error)),
  });

  // The request is sent after the user confirms. The dialog warns that earlier messages will be
  // hidden too.
  async function askToUnlink(id: string) {
    const question = { title: t(texts.unlinkFrom(name)), description: t(texts.unlinkMeans) };
    if (await confirm({ ...question, confirmLabel: t(texts.unlink), danger: true })) unlink.mutate(id);
  }

  // A number that fails the test brings up a message and sends no request.
  function verifyNumber() {
    if (WHATSAPP_NUMBER.test(number)) bind.mutate();
    else toast.error(t(texts.invalidNumber));
  }

  // False for WhatsApp, which leaves the end of its row empty: the form below the row starts the
  // linking there.
  const bindButton = !isWhatsApp && (
    <Button
      size="sm"
      variant="soft"
      aria-label={t(texts.linkWith(name))}
      loading={bind.isPending}
      onClick={() => bind.mutate()}
    >
      {t(texts.link)}
    </Button>
  );

  // A mailbox has its own settings, where it can be unbound.
  const accountControl = (id: string) =>
    messenger ? (
      <Button
        size="sm"
        variant="secondary"
        aria-label={t(texts.unlinkFrom(name))}
        loading={unlink.isPending}
        onClick={() => askToUnlink(id)}
      >
        {t(texts.unlink)}
      </Button>
    ) : (
      <Check aria-hidden className="size-5 text-success" />
    );

  // An empty name is replaced as well as a missing one, so a Telegram account without a name reads
  // "Linked: ✓". A WhatsApp name gets a plus in front.
  return (
    <div>
      <ListRow
        truncate
        leading={
          messenger ? (
            <PlatformMark platform={messenger} />
          ) : (
            <IconTile icon={Mail} tone="danger" className="size-9!" />
          )
        }
        title={name}
        description={
          account
            ? t(texts.linkedAs(`${isWhatsApp ? "+" : ""}${account.external_username || "✓"}`))
            : t(texts.notLinked)
        }
        trailing={account ? accountControl(account.id) : bindButton}
      />
      {isWhatsApp && !account && (
        <Form onSubmit={verifyNumber} className="field-row px-4 pb-4">
          <Input
            type="tel"
            aria-label={t(texts.whatsAppNumber)}
            placeholder="+61400000000"
            value={typed}
            onChange={(event) => setTyped(event.target.value)}
          />
          <Button type="submit" variant="soft" loading={bind.isPending}>
            {t(texts.sendCode)}
          </Button>
        </Form>
      )}
    </div>
  );
}
