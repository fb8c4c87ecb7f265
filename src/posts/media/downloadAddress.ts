import { settings } from "@/core/settings";

/** An address that the browser saves under that name. It needs no headers, so a plain link can open it. */
export function downloadAddress(url: string, filename = ""): string {
  return `${settings.backendUrl}/functions/v1/download-proxy?${new URLSearchParams({ url, filename })}`;
}
