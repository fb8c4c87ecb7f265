/*
 * Shows signed-in users whom they have blocked and lets them lift each block. AccountGate hands
 * the user id to BlockList, which reads the list through blocksQuery and draws one BlockRow per
 * person. A row sends the unblocking itself, then calls back so that BlockList takes it out of the
 * cached list. The query cache is thus the one state that list and rows share.
 */
import { useMutation, useQuery } from "@tanstack/react-query";
import { UserX } from "lucide-react";
import { toast } from "sonner";
import { useVerdict } from "@/core/admin/keptRows";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { explainFailure } from "@/core/backend/explainFailure";
import { queryClient } from "@/core/backend/queryClient";
import { setBlocked } from "@/core/personCard/api";
import { Button } from "@/ui/actions/Button";
import { ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { AccountGate } from "../panelKit/access/AccountGate";
import { ItemList } from "../panelKit/display/QueryList";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { type Block, blocksQuery } from "./api";
import { texts } from "./texts";

export default function BlockedUsersPage() {
  const t = useConsoleText();
  return (
    <Page title={t(texts.title)} backFallback="/home/admin/me">
      <AccountGate visitor={<NoBlocks />}>{(userId) => <BlockList userId={userId} />}</AccountGate>
    </Page>
  );
}

/**
 * Serves both the visitor without an account and the user whose list is empty.
 */
function NoBlocks() {
  const t = useConsoleText();
  return <EmptyPast icon={UserX} title={t(texts.none)} />;
}

function BlockList({ userId }: { userId: string }) {
  const query = blocksQuery(userId);
  const blocks = useQuery(query);
  // Edits the cached list in place of a new read: with A, B and C cached, forgetting B leaves A
  // and C. If nothing is cached, rows is undefined and the cache stays as it is.
  const forget = (id: string) =>
    queryClient.setQueryData(query.queryKey, (rows) => rows?.filter((row) => row.blocked_user_id !== id));

  // The search text joins name and number; join turns a missing one into nothing, so such rows can
  // still be searched by the other.
  return (
    <QueryView query={blocks} empty={<NoBlocks />}>
      {(rows) => (
        <ItemList items={rows} searchIn={(block) => [block.display_name, block.zumi_number].join(" ")}>
          {(block) => <BlockRow key={block.blocked_user_id} block={block} onUnblocked={forget} />}
        </ItemList>
      )}
    </QueryView>
  );
}

function BlockRow({ block, onUnblocked }: { block: Block; onUnblocked(userId: string): void }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  const noteVerdict = useVerdict();
  const { blocked_user_id, display_name, avatar_url, zumi_number, created_at } = block;
  // Each row has a mutation of its own, so only the pressed button shows as loading.
  const unblock = useMutation({
    mutationFn: () => setBlocked({ targetUserId: blocked_user_id }, false),
    onError: (error) => toast.error(explainFailure(error)),
    // Runs only once the backend has accepted the change; after a failure the row stays and can be
    // tried again. The row is taken out last, after the verdict and the toast.
    onSuccess() {
      noteVerdict(t(texts.unblocked));
      toast.success(t(texts.unblocked));
      onUnblocked(blocked_user_id);
    },
  });
  // Whom one has only met in a meeting has no number here.
  const details = [zumi_number && `Zumi:${zumi_number}`, date(created_at, "date")];
  // A missing number is filtered out before joining, so the line then shows the date alone,
  // without a stray separator.
  return (
    <ListRow
      leading={<UserAvatar src={avatar_url} name={display_name || zumi_number} />}
      title={display_name || t(texts.unnamed)}
      description={<span className="text-xs">{details.filter(Boolean).join(" · ")}</span>}
      trailing={
        <Button variant="danger-soft" size="sm" loading={unblock.isPending} onClick={() => unblock.mutate()}>
          {t(texts.unblock)}
        </Button>
      }
    />
  );
}
