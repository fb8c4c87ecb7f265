import { readKeptFiles } from "./keptFiles";

/** As in public/share-target.js. */
const KEPT_FILES = "shared-files";

/** Lets the system share files with the installed web app. A browser tab needs no worker, and gets none. */
export function serveShareTarget(): () => void {
  const register = () => void navigator.serviceWorker?.register("/share-target.js").catch(() => {});
  if (window.matchMedia("(display-mode: standalone)").matches) register();
  window.addEventListener("appinstalled", register);
  return () => window.removeEventListener("appinstalled", register);
}

/** The files of the share that opened this page. They are given out once. */
export async function takeSharedFiles(): Promise<File[]> {
  const shared = await readKeptFiles(KEPT_FILES);
  if (shared.length > 0) await caches.delete(KEPT_FILES);
  return shared.map(({ file }) => file);
}
