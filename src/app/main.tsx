import { StrictMode } from "react";
import { isNative } from "@/platform/native/bridge";
import { watchSystemBack } from "@/ui/overlays/systemBack";
import { App } from "./App";
import { ErrorBoundary } from "./ErrorBoundary";
import { OfflineBanner } from "./OfflineBanner";
import { installBootDiagnostics } from "./startup/bootDiagnostics";
import { prepareFirstDraw } from "./startup/firstDraw";
import { createReactRoot } from "./startup/reactRoot";

installBootDiagnostics();
watchSystemBack();

const reactRoot = createReactRoot();
void prepareFirstDraw().then(() =>
  reactRoot.render(
    <StrictMode>
      <OfflineBanner />
      <ErrorBoundary>
        <App />
      </ErrorBoundary>
    </StrictMode>,
  ),
);

if (isNative()) void import("./startup/nativeShell").then(({ initNativeShell }) => initNativeShell());
