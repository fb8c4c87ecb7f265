import { takeKeptFiles } from "./keptFiles";

/** As in public/share-target.js. */
const KEPT_FILES = "shared-files";

/** Lets the system share files with the installed web app. A browser tab needs no worker, and gets none. */
export function serveShareTarget(): () => void {
  const register = () => void navigator.serviceWorker?.register("/share-target.js").catch(() => {});
  if (window.matchMedia("(display-mode: standalone)").matches) register();
  window.addEventListener("appinstalled", register);
  return () => window.removeEventListener("appinstalled", register);
}

/** The files of the share that opened this page. */
export const takeSharedFiles = () => takeKeptFiles(KEPT_FILES);
