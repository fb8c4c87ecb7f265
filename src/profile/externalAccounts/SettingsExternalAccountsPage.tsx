import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { ListGroup } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { AccountRow } from "./AccountRow";
import { boundAccountsQuery, type Platform } from "./api";
import { type Verification, VerificationCard } from "./VerificationCard";

const PLATFORMS: { platform: Platform; name: string }[] = [
  { platform: "telegram", name: "Telegram" },
  { platform: "discord", name: "Discord" },
  { platform: "messenger", name: "Facebook Messenger" },
  { platform: "line", name: "LINE" },
  { platform: "gmail", name: "Gmail（邮箱）" },
  { platform: "whatsapp", name: "WhatsApp" },
];

/** Chinese in every language. It only starts a binding: the backend completes it when the code arrives. */
export default function SettingsExternalAccountsPage() {
  const accounts = useQuery(boundAccountsQuery(useAuthReady().accountId));
  const [verification, setVerification] = useState<Verification | null>(null);

  function finish() {
    setVerification(null);
    void accounts.refetch();
  }

  return (
    <Page title="外部账号绑定" backFallback="/home/settings">
      <p className="text-muted text-sm">
        绑定后，你可以在 Zumi 内直接给 Telegram / Discord / WhatsApp
        上的朋友发消息和视频，他们的回复会自动回流到你的 Zumi 对话。
      </p>
      <QueryView query={accounts} isEmpty={() => false}>
        {(bound) => (
          <ListGroup>
            {PLATFORMS.map(({ platform, name }) => (
              <AccountRow
                key={platform}
                platform={platform}
                name={name}
                account={bound.find((account) => account.platform === platform)}
                onCode={setVerification}
                onBound={accounts.refetch}
              />
            ))}
          </ListGroup>
        )}
      </QueryView>
      {verification && <VerificationCard key={verification.token} {...verification} onDone={finish} />}
    </Page>
  );
}
