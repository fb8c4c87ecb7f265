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
  if (!globalThis.caches || !(await caches.has(KEPT_FILES))) return [];
  const kept = await caches.open(KEPT_FILES);
  const files = await Promise.all(
    (await kept.keys()).map(async (request) => {
      const content = await (await kept.match(request))?.blob();
      const name = new URL(request.url).searchParams.get("name") ?? "file";
      return content && new File([content], name, { type: content.type });
    }),
  );
  await caches.delete(KEPT_FILES);
  return files.filter((file) => file !== undefined);
}
