import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { reloadPanel } from "@/core/admin/consoleQuery";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useDeed } from "@/core/deeds/useDeed";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Table } from "@/ui/content/Table";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { ModuleGate } from "../panelKit/access/ModuleGate";
import { OperatorGate } from "../panelKit/access/OperatorGate";
import { RefreshButton } from "../panelKit/controls/buttons";
import { FilterBar } from "../panelKit/controls/FilterBar";
import { words } from "../panelKit/texts";
import { payout, type Recipient, recipientsQuery } from "./api";
import { SettleDialog } from "./SettleDialog";
import { texts } from "./texts";

export default function SettlementsPage() {
  const t = useText();
  const denied = (
    <Page title={t(texts.title)}>
      <Alert variant="destructive">{t(texts.notAdmin)}</Alert>
    </Page>
  );
  return (
    <OperatorGate ahead={<RecipientsAhead />} denied={denied}>
      <ModuleGate module="finance" frame={(notice) => <Page title={t(texts.title)}>{notice}</Page>}>
        <Recipients />
      </ModuleGate>
    </OperatorGate>
  );
}

function RecipientsAhead() {
  useQuery(recipientsQuery(""));
  return null;
}

function Recipients() {
  const t = useText();
  const [search, setSearch] = useState("");
  const recipients = useQuery(recipientsQuery(search));
  const [settling, setSettling] = useState<Recipient | null>(null);
  // Whoever has been paid out may have left the list, and with it the dialog that would tell.
  useDeed(payout(), {
    async onDone() {
      toast.success(t(texts.recorded));
      await reloadPanel();
    },
  });

  const identity = ({ name, number, avatar }: Recipient) => (
    <div className="flex items-center gap-2.5">
      <UserAvatar src={avatar} name={name} size="sm" className="max-sm:hidden" />
      <div className="max-w-24 sm:max-w-64">
        <p className="truncate font-medium">{name}</p>
        <p className="text-muted text-xs">{number}</p>
      </div>
    </div>
  );

  const balance = ({ balance, disputed }: Recipient) => (
    <>
      {formatQuon(balance, "exact")}
      {disputed > 0 && <p className="text-warning text-xs">{t(texts.disputed)}</p>}
    </>
  );

  return (
    <Page title={t(texts.title)} actions={<RefreshButton query={recipients} />}>
      <FilterBar placeholder={texts.search} onSearch={setSearch} />
      <QueryView
        query={recipients}
        isEmpty={({ found }) => found === 0}
        empty={<EmptyState title={t(search ? words.nothingFound : texts.none)} />}
      >
        {({ recipients: rows, found }) => (
          <>
            <Table
              label={t(texts.title)}
              rows={rows}
              rowKey={(row) => row.userId}
              columns={[
                { header: t(texts.user), cell: identity },
                { header: t(texts.balance), align: "end", cell: balance },
                {
                  header: t(texts.actions),
                  align: "end",
                  cell: (row) => (
                    <Button size="sm" variant="soft" onClick={() => setSettling(row)}>
                      {t(texts.settle)}
                    </Button>
                  ),
                },
              ]}
            />
            {found > rows.length && (
              <p className="text-center text-muted text-sm">{t(texts.richest(rows.length, found))}</p>
            )}
          </>
        )}
      </QueryView>
      {settling && <SettleDialog recipient={settling} onClose={() => setSettling(null)} />}
    </Page>
  );
}
