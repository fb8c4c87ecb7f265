import { StrictMode } from "react";
import { repeatRegistration } from "@/accounts/register/repeatRegistration";
import { withTimeout } from "@/core/async/withTimeout";
import { endLeftSessions } from "@/core/auth/leftSessions";
import { watchSession } from "@/core/auth/session";
import { readyPlayersInTaps } from "@/platform/audio/players";
import { deviceStore } from "@/platform/deviceStore";
import { isNative } from "@/platform/native/bridge";
import { ignoreSecondTaps } from "@/ui/actions/ignoreSecondTaps";
import { followHeadings } from "@/ui/frame/followHeadings";
import { watchSystemBack } from "@/ui/overlays/systemBack";
import { App } from "./App";
import { ErrorBoundary } from "./ErrorBoundary";
import { OfflineBanner } from "./OfflineBanner";
import { fetchPage } from "./routes/routeCode";
import { installBootDiagnostics } from "./startup/bootDiagnostics";
import { createReactRoot } from "./startup/reactRoot";
import { withoutWordsBehind } from "./startup/sharedPath";
import { surviveTranslation } from "./startup/translatedPages";

/** A spinner for less than this would only flash, and drawing it would hold up the page. */
const SPINNER_AFTER_MS = 300;

installBootDiagnostics();
const path = withoutWordsBehind(location.pathname);
if (path !== location.pathname)
  history.replaceState(history.state, "", path + location.search + location.hash);
surviveTranslation();
watchSystemBack();
followHeadings();
ignoreSecondTaps();
readyPlayersInTaps();
void endLeftSessions();
repeatRegistration().catch((error) => console.warn("[app/main] the account was not registered:", error));

const reactRoot = createReactRoot();
const ready = Promise.all([fetchPage(location.pathname), new Promise(watchSession)]);
void withTimeout(ready, SPINNER_AFTER_MS, null).then(() =>
  reactRoot.render(
    <StrictMode>
      <OfflineBanner />
      <ErrorBoundary>
        <App />
      </ErrorBoundary>
    </StrictMode>,
  ),
);

if (!deviceStore.isReadable()) void import("./startup/tabLocks").then(({ lockWithinTab }) => lockWithinTab());
if (isNative()) void import("./startup/nativeShell").then(({ initNativeShell }) => initNativeShell());
