import { createRoot } from "react-dom/client";

/** The build packs this module with React, which then starts up in its own chunk and not within the app's. */
export function createReactRoot() {
  const element = document.getElementById("root");
  if (!element) throw new Error("The page has no root element.");
  // A crash that an error boundary covers is still a crash: raised again, it reaches the diagnostics.
  return createRoot(element, { onCaughtError: (error) => reportError(error) });
}
