import { isNative } from "./native/bridge";

/** Safari reads the address some time after the click, so it cannot be revoked at once. */
const ADDRESS_LIFETIME_MS = 60_000;

function clickLink(attributes: Partial<Pick<HTMLAnchorElement, "href" | "download" | "target" | "rel">>) {
  const link = Object.assign(document.createElement("a"), attributes);
  document.body.append(link);
  link.click();
  link.remove();
}

/** Hands a file to the browser's downloads. */
export function downloadFile(content: Blob, fileName: string) {
  const href = URL.createObjectURL(content);
  clickLink({ href, download: fileName });
  setTimeout(() => URL.revokeObjectURL(href), ADDRESS_LIFETIME_MS);
}

/** Lets the browser fetch a file itself. In a new window, so that an error page never replaces the app. */
export function downloadFromAddress(href: string, fileName: string) {
  clickLink({ href, download: fileName, target: "_blank", rel: "noopener" });
}

/** Rejects unless the address answers with a file. */
export async function fetchFile(address: string): Promise<Blob> {
  const reply = await fetch(address);
  if (!reply.ok) throw new Error(`HTTP ${reply.status}`);
  return reply.blob();
}

/**
 * Saves a stored file, whose address answers with a download. The phone app's web view takes no downloads, so there the
 * phone's browser gets the address.
 */
export async function downloadStored(address: string, fileName: string) {
  if (isNative()) downloadFromAddress(address, fileName);
  else downloadFile(await fetchFile(address), fileName);
}
