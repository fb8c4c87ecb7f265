import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Page } from "@/ui/frame/Page";
import { Section } from "@/ui/frame/Section";
import { LiveLedger } from "../history/LiveLedger";
import { useWalletHistory } from "../history/useWalletHistory";
import { AIWalletCard } from "./AIWalletCard";
import { MainWalletCard } from "./MainWalletCard";
import { textRule, texts } from "./texts";

export default function WalletPage() {
  const t = useText(textRule);
  const history = useWalletHistory({ wallet: "main", pageSize: 5 });

  return (
    <Page title={t(texts.title)} width="wide" className="@container">
      {/* With room for it, the two wallets stand side by side above the entries. */}
      <div className="grid grid-cols-1 gap-6 @2xl:grid-cols-2 @2xl:gap-x-4">
        <MainWalletCard />
        <Section
          title={t(texts.recent)}
          className="@2xl:col-span-2"
          action={
            <ButtonLink variant="link" size="sm" to="/home/wallet/main/history">
              {t(texts.viewAll)}
            </ButtonLink>
          }
        >
          <LiveLedger compact query={history.query} />
        </Section>
        <AIWalletCard className="@max-2xl:border-t @max-2xl:pt-6 @2xl:col-start-2 @2xl:row-start-1" />
      </div>
    </Page>
  );
}
