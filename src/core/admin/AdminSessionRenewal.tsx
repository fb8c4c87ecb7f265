import { useEffect, useState } from "react";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { queryClient } from "../backend/queryClient";
import { useText } from "../language/useText";
import { AdminStepUpDialog } from "./AdminStepUpDialog";
import { reloadPanel } from "./consoleQuery";
import { refreshAdminSession, useAdminSession } from "./useAdminSession";

const texts = {
  needsSession: {
    en: "Saving needs an admin session. Your edits are kept.",
    zh: "保存需要 Admin 模式，你的修改仍会保留。",
  },
  verify: { en: "Verify", zh: "验证" },
};

/** Stands on an administrator's page, which stays as it is while there is no admin session, and asks for one. */
export function AdminSessionRenewal() {
  const t = useText("zhAndTw");
  const { hasSession, loading, failed } = useAdminSession();
  const [postponed, setPostponed] = useState(false);
  const expired = !loading && !failed && !hasSession;
  if (postponed && !expired) setPostponed(false);

  // A session that was revoked, or opened, on another device shows only in what becomes of a change.
  useEffect(
    () =>
      queryClient.getMutationCache().subscribe((event) => {
        const news = expired ? "success" : "error";
        if (event.type === "updated" && event.action.type === news) void refreshAdminSession();
      }),
    [expired],
  );

  return (
    <>
      {expired && postponed && (
        <Alert
          variant="warning"
          className="mx-4 mt-3"
          action={
            <Button size="sm" onClick={() => setPostponed(false)}>
              {t(texts.verify)}
            </Button>
          }
        >
          {t(texts.needsSession)}
        </Alert>
      )}
      <AdminStepUpDialog
        open={expired && !postponed}
        onOpenChange={() => setPostponed(true)}
        onSuccess={reloadPanel}
      />
    </>
  );
}
