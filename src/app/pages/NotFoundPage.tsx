/*
 * Tells the visitor that the address has no page, logs the path and offers a way home. That link
 * uses `reloadDocument`, so the browser loads the app afresh instead of navigating within it.
 */
import { House } from "lucide-react";
import { useEffect } from "react";
import { useLocation } from "react-router";
import { useLaterRelease } from "@/core/shell/laterRelease";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Page } from "@/ui/frame/Page";

export default function NotFoundPage() {
  const { pathname } = useLocation();
  // A later release may have a page here.
  useLaterRelease();

  // An effect keyed on the path, so a redraw at the same address doesn't log it again.
  useEffect(() => {
    console.error("[app/pages] no page has this address:", pathname);
  }, [pathname]);

  return (
    <Page topLevel className="bg-aurora" bodyClassName="items-center justify-center gap-2">
      <h1 className="font-bold text-8xl text-brand tracking-tight">404</h1>
      <p className="text-muted text-title">Page not found</p>
      <ButtonLink to="/" reloadDocument icon={House} className="mt-6">
        Home
      </ButtonLink>
    </Page>
  );
}
