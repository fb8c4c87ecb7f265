/*
 * Lists the platforms that can be linked and matches each with the user's bound account, if there
 * is one. A row that receives a code passes it up, and the page shows it in a card below the list.
 * Closing that card reads the accounts again, since the binding is completed elsewhere.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { type Text, untranslated } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ListGroup } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { AccountRow } from "./AccountRow";
import { boundAccountsQuery, type Platform } from "./api";
import { texts } from "./texts";
import { type Verification, VerificationCard } from "./VerificationCard";

/**
 * The order here is the order of the rows. Brand names read the same in each language; the mailbox
 * has a translated name.
 */
const PLATFORMS: { platform: Platform; name: Text }[] = [
  { platform: "telegram", name: untranslated("Telegram") },
  { platform: "discord", name: untranslated("Discord") },
  { platform: "messenger", name: untranslated("Facebook Messenger") },
  { platform: "line", name: untranslated("LINE") },
  { platform: "gmail", name: texts.mailbox },
  { platform: "whatsapp", name: untranslated("WhatsApp") },
];

/** It only starts a binding: the backend completes it when the code arrives. */
export default function SettingsExternalAccountsPage() {
  const t = useText();
  const accounts = useQuery(boundAccountsQuery(useAuthReady().accountId));
  // One code is held at a time, so starting another binding replaces the card.
  const [verification, setVerification] = useState<Verification | null>(null);

  function finish() {
    setVerification(null);
    void accounts.refetch();
  }

  // The list is never treated as empty, because a user without accounts still needs the rows to
  // link one. Keying the card by its token mounts a new one for a new code, which scrolls it into
  // view again.
  return (
    <Page title={t(texts.title)} backFallback="/home/settings">
      <p className="text-muted text-sm">{t(texts.explanation)}</p>
      <QueryView query={accounts} isEmpty={() => false}>
        {(bound) => (
          <ListGroup>
            {PLATFORMS.map(({ platform, name }) => (
              <AccountRow
                key={platform}
                platform={platform}
                name={t(name)}
                account={bound.find((account) => account.platform === platform)}
                onCode={setVerification}
                onChanged={accounts.refetch}
              />
            ))}
          </ListGroup>
        )}
      </QueryView>
      {verification && <VerificationCard key={verification.token} {...verification} onDone={finish} />}
    </Page>
  );
}
