/*
 * Lists the delegates' grants for reading and offers an SQL statement to copy for revoking them;
 * the panel itself changes nothing. The grants come from one query and the owner marker from
 * another, and a grant whose notes equal the marker is drawn as the trust root. When the grants
 * came without their holders' details, a warning with a refresh button stands above the list.
 */
import { useQuery } from "@tanstack/react-query";
import { Copy, Crown, KeyRound, Lock } from "lucide-react";
import { useCopy } from "@/core/clipboard/useCopy";
import { IconButton } from "@/ui/actions/IconButton";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { ListRow } from "@/ui/content/ListRow";
import { Section } from "@/ui/frame/Section";
import { RefreshButton } from "../panelKit/controls/buttons";
import { settingsQuery } from "../panelKit/data/api";
import { shortId } from "../panelKit/display/figures";
import { MetaLine } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { delegatesQuery, type Grant, isUnnamed } from "./api";
import { texts } from "./texts";

/**
 * The operator has to replace the placeholder before running this. It ends all open grants of that
 * user at once, whatever their scope, and the test for null keeps the times of earlier revocations
 * as they were. A number that belongs to nobody matches no row.
 */
const REVOCATION = `update admin_roles set revoked_at = now()
where revoked_at is null
  and user_id = (select user_id from users where zumi_number = '<Zumi number>');`;

export default function DelegatesPanel() {
  const t = useConsoleText();
  const copy = useCopy("zhAndTw");
  const grants = useQuery(delegatesQuery);
  // Undefined until the setting has loaded, or when there is none. The `Boolean` test below is
  // needed for that case: a grant without notes would otherwise equal the missing marker and be
  // shown as the trust root.
  const ownerMarker = useQuery(settingsQuery("admin.owner_marker")).data?.[0]?.value_text;
  return (
    <Section title={t(texts.title)} description={t(texts.note)}>
      <Card variant="inset" padding="sm" className="flex items-start justify-between gap-2">
        <code className="wrap-anywhere whitespace-pre-wrap text-xs">{REVOCATION}</code>
        <IconButton label={t(texts.copy)} icon={Copy} onClick={() => copy(REVOCATION, texts.copied)} />
      </Card>
      {grants.data?.some(isUnnamed) && (
        <Alert variant="warning" action={<RefreshButton query={grants} />}>
          {t(texts.onlyOwn)}
        </Alert>
      )}
      <QueryList
        query={grants}
        empty={texts.none}
        searchIn={({ display_name, email, zumi_number }) => [display_name, email, zumi_number].join(" ")}
      >
        {(grant) => (
          <GrantRow
            key={grant.id}
            grant={grant}
            isTrustRoot={Boolean(ownerMarker) && grant.notes === ownerMarker}
          />
        )}
      </QueryList>
    </Section>
  );
}

/**
 * The title falls from name to email to a shortened user id, so a grant read without its holder's
 * details still has something to be told apart by.
 */
function GrantRow({ grant, isTrustRoot }: { grant: Grant; isTrustRoot: boolean }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  // A grant without a module counts as full access. The trust root shows its own badge in this
  // place, so its scope is not drawn.
  const scope = grant.scope_module ? (
    <Badge variant="secondary">{grant.scope_module}</Badge>
  ) : (
    <Badge variant="accent">{t(texts.fullAccess)}</Badge>
  );
  return (
    <ListRow
      icon={isTrustRoot ? Crown : KeyRound}
      tone={isTrustRoot ? "warning" : "neutral"}
      title={grant.display_name ?? grant.email ?? `${shortId(grant.user_id)}…`}
      description={
        <>
          {grant.zumi_number ? `Zumi ${grant.zumi_number}` : `${shortId(grant.user_id, 12)}…`}
          <MetaLine>
            {t(texts.granted)} {date(grant.granted_at, "date")}
            {isTrustRoot && (
              <Badge variant="outline" icon={Lock}>
                {t(texts.protected)}
              </Badge>
            )}
          </MetaLine>
        </>
      }
      value={isTrustRoot ? <Badge variant="warning">{t(texts.trustRoot)}</Badge> : scope}
    />
  );
}
