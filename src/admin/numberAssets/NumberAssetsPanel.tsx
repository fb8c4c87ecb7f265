/*
 * Holds the tabs for number assets and carries a number from the reserved pool over to the
 * auctions. When the pool tab calls onListAuction, the view moves to the auction tab, which
 * receives the number as its prefill.
 */
import { useState } from "react";
import { SubTabs } from "../panelKit/display/SubTabs";
import { NumberAuctionsTab } from "./NumberAuctionsTab";
import { NumberHoldersTab } from "./NumberHoldersTab";
import { NumberRiskTab } from "./NumberRiskTab";
import { NumberScoringTab } from "./NumberScoringTab";
import { NumberTiersTab } from "./NumberTiersTab";
import { ReservedPoolTab } from "./ReservedPoolTab";
import { NUMBER_ASSET_TABS } from "./texts";

export default function NumberAssetsPanel() {
  // Tab and number share one state so that they change together. Choosing a tab by hand sets the
  // tab alone, which drops a number handed over earlier.
  const [view, setView] = useState<{ tab: string; handedOver?: string }>({ tab: "tiers" });
  return (
    <SubTabs
      labels={NUMBER_ASSET_TABS}
      value={view.tab}
      onValueChange={(tab) => setView({ tab })}
      panels={{
        tiers: <NumberTiersTab />,
        scoring: <NumberScoringTab />,
        pool: <ReservedPoolTab onListAuction={(handedOver) => setView({ tab: "auction", handedOver })} />,
        auction: <NumberAuctionsTab prefill={view.handedOver} />,
        holders: <NumberHoldersTab />,
        risk: <NumberRiskTab />,
      }}
    />
  );
}
