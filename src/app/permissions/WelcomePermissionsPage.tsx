/*
 * Asks for the app's permissions on one page, singly or all together, and then lets the user into
 * the app. `AppRoutes` sends the user here with the wanted address as router state, and `finish`
 * goes on to it. `usePermissionRequests` holds the answers and the one `busy` marker, from which
 * the rows and buttons take their look. No permission is required: the continue button stays
 * enabled even during a request.
 */
import { BatteryCharging } from "lucide-react";
import { Navigate, useLocation } from "react-router";
import { LogoLockup } from "@/core/brand/Logo";
import { useText } from "@/core/language/useText";
import { isInAppPath } from "@/core/navigation/inAppPath";
import { needsBatteryExemption, openBatteryExemptionSettings } from "@/platform/native/batteryExemption";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Page } from "@/ui/frame/Page";
import { useNavigate } from "@/ui/frame/useNavigate";
import { isOnboarded, markBatteryOnboarded, markPermissionOnboarded } from "./onboarding";
import { PermissionRow } from "./PermissionRow";
import { PERMISSION_ITEMS } from "./permissionItems";
import { texts } from "./texts";
import { usePermissionRequests } from "./usePermissionRequests";

export default function WelcomePermissionsPage() {
  const t = useText();
  const navigate = useNavigate();
  // `AppRoutes` stores path, query and hash as one string, so an opening link such as `/g/abc?x=1`
  // survives the detour through this page.
  const { state: askedFor } = useLocation();
  // State that fails the check, as when the page is opened by its own address, gives way to
  // `/home`.
  const next = isInAppPath(askedFor) ? askedFor : "/home";
  const { results, batteryExempt, busy, request, requestBattery, requestAll } = usePermissionRequests();

  // This return has to stay below the hooks, since React needs them called in the same order on
  // each draw.
  if (isOnboarded()) return <Navigate to={next} replace />;

  // The marks come before the navigation: `AppRoutes` checks `isOnboarded` at the next address and
  // would send the user straight back if it were still false.
  function finish() {
    markPermissionOnboarded();
    markBatteryOnboarded();
    navigate(next, { replace: true });
  }

  // There is no "denied" for the battery: without the exemption the row returns to its prompt and
  // can be pressed again.
  const batteryState = batteryExempt ? "granted" : undefined;
  return (
    <Page
      topLevel
      width="narrow"
      className="bg-aurora"
      bodyClassName="justify-center gap-3 pb-4"
      footer={
        <>
          <Button size="lg" loading={busy === "all"} disabled={busy !== null} onClick={requestAll}>
            {t(texts.allowAll)}
          </Button>
          <Button variant="ghost" onClick={finish}>
            {t(texts.continue)}
          </Button>
          <p className="text-center text-subtle text-xs">{t(texts.footer)}</p>
        </>
      }
    >
      <header className="mb-2 flex flex-col items-center text-center">
        <LogoLockup size="lg" />
        <h1 className="mt-4 text-headline">{t(texts.title)}</h1>
        <p className="mt-1 text-balance text-muted text-sm">{t(texts.subtitle)}</p>
      </header>

      <Card padding="none" className="divide-y">
        {PERMISSION_ITEMS.map((item) => (
          <PermissionRow
            key={item.key}
            icon={item.icon}
            title={t(item.title)}
            description={t(item.description)}
            state={busy === item.key ? "busy" : results[item.key]}
            prompt={t(texts.allow)}
            disabled={busy !== null}
            onClick={() => request(item.key)}
          />
        ))}
      </Card>

      {needsBatteryExemption() && (
        <Card padding="none" className="divide-y">
          <PermissionRow
            icon={BatteryCharging}
            tone="warning"
            title={
              <>
                {t(texts.battery.title)} <Badge variant="warning">{t(texts.battery.badge)}</Badge>
              </>
            }
            description={t(texts.battery.description)}
            state={busy === "battery" ? "busy" : batteryState}
            prompt={t(texts.battery.enable)}
            disabled={busy !== null}
            onClick={requestBattery}
          />
          {!batteryExempt && (
            <Button
              variant="ghost"
              size="sm"
              block
              className="rounded-none"
              onClick={openBatteryExemptionSettings}
            >
              {t(texts.battery.openSettings)}
            </Button>
          )}
        </Card>
      )}
    </Page>
  );
}
