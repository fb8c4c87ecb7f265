import { Hash } from "lucide-react";
import { useState } from "react";
import { MyNumbers } from "@/numbers/holdings/MyNumbersPage";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Page } from "@/ui/frame/Page";
import { StateMessage } from "@/ui/frame/StateMessage";
import { AccountGate } from "../panelKit/access/AccountGate";
import { useConsoleText } from "../panelKit/useConsoleText";
import { CreationAssetList } from "./CreationAssetList";
import { CREATION_KINDS, type CreationKind } from "./kinds";
import { texts } from "./texts";

export default function MyCreationsPage() {
  const t = useConsoleText();
  // The first tab holds no kind of work, but the user's numbers.
  const [kind, setKind] = useState<CreationKind | null>(null);
  const tabContent = (userId: string | null) => {
    if (kind) return <CreationAssetList key={kind.key} kind={kind} userId={userId} />;
    return userId ? <MyNumbers userId={userId} /> : <StateMessage icon={Hash} title={t(texts.signIn)} />;
  };

  return (
    <Page
      title={t(texts.title)}
      backFallback="/home/admin/me"
      toolbar={
        <ChipRow className="md:flex-wrap">
          <Chip icon={Hash} selected={!kind} onClick={() => setKind(null)}>
            {t(texts.numbers)}
          </Chip>
          {CREATION_KINDS.map((tab) => (
            <Chip key={tab.key} icon={tab.icon} selected={tab === kind} onClick={() => setKind(tab)}>
              {t(tab.label)}
            </Chip>
          ))}
        </ChipRow>
      }
    >
      <AccountGate visitor={tabContent(null)}>{tabContent}</AccountGate>
    </Page>
  );
}
