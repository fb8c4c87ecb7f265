// Receives what other apps share with the installed web app. It arrives as a POST, which no static host can
// answer, so the files are kept here until the share page takes them. No other request is touched.

const SHARE_PATH = "/share-in";
const KEPT_FILES = "shared-files";

async function keepShare(request) {
  const form = await request.formData();
  await caches.delete(KEPT_FILES);
  const kept = await caches.open(KEPT_FILES);
  const files = form.getAll("files").filter((file) => file instanceof File);
  await Promise.all(
    files.map((file, index) =>
      kept.put(`/shared-files/${index}?${new URLSearchParams({ name: file.name })}`, new Response(file)),
    ),
  );
  const words = ["title", "text", "url"].map((field) => [field, form.get(field) ?? ""]);
  // Behind a "#", they never reach the host, which turns down an address as long as an article.
  return Response.redirect(`${SHARE_PATH}#${new URLSearchParams(words)}`, 303);
}

addEventListener("install", (event) => {
  // Where the browser knows this, ordinary requests need not wait for the worker to start.
  event.addRoutes?.({ condition: { requestMethod: "GET" }, source: "network" })?.catch(() => {});
  skipWaiting();
});

addEventListener("activate", (event) => event.waitUntil(clients.claim()));

addEventListener("fetch", (event) => {
  const { method, url } = event.request;
  if (method === "POST" && new URL(url).pathname === SHARE_PATH) event.respondWith(keepShare(event.request));
});
