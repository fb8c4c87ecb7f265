import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/ButtonLink";
import { Page } from "@/ui/Page";
import { Section } from "@/ui/Section";
import { LiveLedger } from "../history/LiveLedger";
import { useWalletHistory } from "../history/useWalletHistory";
import { AIWalletCard } from "./AIWalletCard";
import { MainWalletCard } from "./MainWalletCard";
import { texts } from "./texts";

export default function WalletPage() {
  const t = useText("zhAndTw");
  const history = useWalletHistory({ wallet: "main", pageSize: 5 });

  return (
    <Page title={t(texts.title)} width="wide" className="@container">
      {/* With room for it, the two wallets stand side by side above the entries. */}
      <div className="grid grid-cols-1 gap-6 @3xl:grid-cols-[3fr_2fr]">
        <MainWalletCard />
        <Section
          title={t(texts.recent)}
          className="@3xl:col-span-2"
          action={
            <ButtonLink variant="link" size="sm" to="/home/wallet/main/history">
              {t(texts.viewAll)}
            </ButtonLink>
          }
        >
          <LiveLedger compact history={history} />
        </Section>
        <AIWalletCard className="@max-3xl:border-t @max-3xl:pt-6 @3xl:col-start-2 @3xl:row-start-1" />
      </div>
    </Page>
  );
}
