import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { ROWS_PER_REPLY } from "@/core/backend/rows";
import { VIP_LEVEL_ORDER } from "@/core/identity/vipLevels";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { Select } from "@/ui/forms/Select";
import { Section } from "@/ui/frame/Section";
import { RefreshButton } from "../panelKit/controls/buttons";
import { FilterBar } from "../panelKit/controls/FilterBar";
import { upperCaseOptions } from "../panelKit/controls/useOptions";
import { shortId } from "../panelKit/display/figures";
import { Mono } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { SubTabs } from "../panelKit/display/SubTabs";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { promotionsQuery, vipUsersQuery } from "./api";
import { CountryHeadsTab } from "./CountryHeadsTab";
import { texts, VIP_TABS } from "./texts";
import { VipManualGrantTab } from "./VipManualGrantTab";
import { VipNominationQueue } from "./VipNominationQueue";

export default function VipManagementPanel() {
  const t = useConsoleText();
  return (
    <>
      <Alert role="note" variant="warning">
        {t(texts.warning)}
      </Alert>
      <SubTabs
        labels={VIP_TABS}
        panels={{
          approval: <VipNominationQueue />,
          grant: <VipManualGrantTab />,
          users: <VipUsersTab />,
          heads: <CountryHeadsTab />,
          history: <VipPromotionHistoryTab />,
        }}
      />
    </>
  );
}

const VIP_FILTER_LEVELS = VIP_LEVEL_ORDER.filter((level) => level !== "none");

function VipUsersTab() {
  const t = useConsoleText();
  const [level, setLevel] = useState("");
  const [search, setSearch] = useState("");
  const users = useQuery(vipUsersQuery(level, search));
  return (
    <>
      <FilterBar placeholder={texts.search} onSearch={setSearch}>
        <Select
          aria-label={t(texts.level)}
          className="w-32 shrink-0"
          options={[{ value: "", label: t(texts.allLevels) }, ...upperCaseOptions(VIP_FILTER_LEVELS)]}
          value={level}
          onValueChange={setLevel}
        />
        <RefreshButton query={users} />
      </FilterBar>
      <QueryList query={users} empty={texts.noUsers}>
        {(user) => (
          <ListRow
            key={user.user_id}
            leading={<Badge variant="accent">{user.vip_level.toUpperCase()}</Badge>}
            title={<Mono>{user.zumi_number ?? shortId(user.user_id)}</Mono>}
            value={user.demotion_warning_since && <Badge variant="destructive">{t(texts.demotion)}</Badge>}
          />
        )}
      </QueryList>
    </>
  );
}

function VipPromotionHistoryTab() {
  const t = useConsoleText();
  const date = useConsoleDate();
  const promotions = useQuery(promotionsQuery);
  return (
    <Section title={t(texts.history)} action={<RefreshButton query={promotions} />}>
      <QueryList query={promotions} newest={ROWS_PER_REPLY} empty={texts.noHistory}>
        {(entry) => (
          <ListRow
            key={entry.id}
            title={
              <>
                {entry.from_level} → <b>{entry.to_level}</b>
              </>
            }
            description={`${shortId(entry.user_id)} · ${date(entry.created_at, "date")}`}
            value={<Badge variant="secondary">{entry.reason}</Badge>}
          />
        )}
      </QueryList>
    </Section>
  );
}
