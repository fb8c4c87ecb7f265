import { useQuery } from "@tanstack/react-query";
import { ShieldX } from "lucide-react";
import { AdminSessionRenewal } from "@/core/admin/AdminSessionRenewal";
import { useIsAdmin } from "@/core/admin/useIsAdmin";
import { usePlatformAdminScopes } from "@/core/admin/usePlatformAdminScopes";
import { Button } from "@/ui/actions/Button";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { QueryView } from "@/ui/frame/QueryView";
import { StateMessage } from "@/ui/frame/StateMessage";
import { useGoBack } from "@/ui/frame/useGoBack";
import { ArenaConsole, ConsolePage } from "./ArenaConsole";
import { editedSeasonQuery } from "./season/api";
import { arenaTabsForScopes } from "./tabs";

export default function ArenaAdminPage() {
  const session = useIsAdmin();
  const { isPlatformAdmin } = usePlatformAdminScopes();
  return (
    <>
      {session.isAdmin && isPlatformAdmin && <AdminSessionRenewal />}
      <ArenaAdmin session={session} />
    </>
  );
}

/** Stands in for the console while a page checks the user's rights, and begins its reads. */
export function ArenaAdminAhead() {
  usePlatformAdminScopes();
  useQuery(editedSeasonQuery);
  return null;
}

interface ArenaAdminProps {
  /** Left out by a page that has asked for the admin session itself. */
  session?: ReturnType<typeof useIsAdmin>;
}

/** The checks here only shape the screen; the row rules decide on every write. */
export function ArenaAdmin({ session }: ArenaAdminProps) {
  const goBack = useGoBack();
  const grants = usePlatformAdminScopes();
  // The form exists only once this has answered: saving its defaults would hide the real season.
  const edited = useQuery(editedSeasonQuery);

  const failedRead = [session, grants].find((read) => read?.failed);
  if (failedRead) {
    return (
      <ConsolePage>
        <ErrorState onRetry={failedRead.retry} />
      </ConsolePage>
    );
  }
  if (session?.loading || grants.loading) return <LoadingState />;
  if (session && !session.isAdmin) {
    return (
      <ConsolePage>
        <StateMessage
          icon={ShieldX}
          tone="danger"
          title="无权访问 / Access denied"
          description="仅 Arena 管理员可进入此页面"
          action={
            <Button variant="secondary" onClick={goBack}>
              返回 / Back
            </Button>
          }
        />
      </ConsolePage>
    );
  }

  return (
    <QueryView query={edited} frame={(state) => <ConsolePage>{state}</ConsolePage>}>
      {(season) => <ArenaConsole season={season} tabs={arenaTabsForScopes(grants.scopes)} />}
    </QueryView>
  );
}
