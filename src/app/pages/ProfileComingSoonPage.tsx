import { Sparkles } from "lucide-react";
import { useSearchParams } from "react-router";
import { useText } from "@/core/language/useText";
import { Alert, AlertDescription, AlertTitle } from "@/ui/Alert";
import { Page } from "@/ui/Page";
import { CheckoutReturn } from "@/wallet/purchase/CheckoutReturn";
import { AccountCard } from "./AccountCard";
import { ProfileShortcuts } from "./ProfileShortcuts";
import { texts } from "./texts";

/** Stands at the addresses of the profile and the settings until those pages are built. */
export default function ProfileComingSoonPage() {
  const t = useText("zhAndTw");
  const [query] = useSearchParams();

  // The checkout returns to the profile's address; without a profile, the buyer goes on to the wallet.
  if (query.get("recharge") === "success") return <CheckoutReturn next="/home/wallet" />;
  return (
    <Page title={t(texts.profile.title)} topLevel>
      <AccountCard />
      <ProfileShortcuts />
      <Alert variant="accent" icon={Sparkles}>
        <AlertTitle>{t(texts.comingSoon)}</AlertTitle>
        <AlertDescription>{t(texts.profile.note)}</AlertDescription>
      </Alert>
    </Page>
  );
}
