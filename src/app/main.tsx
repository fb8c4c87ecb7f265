import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { isNative } from "@/platform/native/bridge";
import { watchSystemBack } from "@/ui/overlays/systemBack";
import { App } from "./App";
import { ErrorBoundary } from "./ErrorBoundary";
import { OfflineBanner } from "./OfflineBanner";
import { installBootDiagnostics } from "./startup/bootDiagnostics";
import { prepareFirstDraw } from "./startup/firstDraw";

installBootDiagnostics();
watchSystemBack();

const root = document.getElementById("root");
if (!root) throw new Error("The page has no root element.");

// A crash that an error boundary covers is still a crash: raised again, it reaches the diagnostics.
const reactRoot = createRoot(root, { onCaughtError: (error) => reportError(error) });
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
