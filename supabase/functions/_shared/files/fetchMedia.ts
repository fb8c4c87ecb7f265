import { isDeliveryHost } from "../catalogues/deliveryHosts.ts";
import { Refusal } from "../Refusal.ts";
import type { Context } from "../serverFunction.ts";
import { isOwnPublicFile } from "./publicFiles.ts";

const MOST_REDIRECTS = 3;
const TIMEOUT_MS = 60_000;

type Places = Pick<Context, "url" | "settings">;

function isProviderFile({ protocol, hostname, port }: URL, { settings }: Places) {
  const hosts = settings.VITE_PROVIDER_DELIVERY_HOSTS?.match(/[^\s,]+/g) ?? [];
  return protocol === "https:" && !port && isDeliveryHost(hostname, hosts);
}

function bounded(body: ReadableStream<Uint8Array>, mostBytes: number) {
  let bytes = 0;
  return body.pipeThrough(
    new TransformStream<Uint8Array, Uint8Array>({
      transform(piece, stream) {
        bytes += piece.length;
        if (bytes > mostBytes) throw new Refusal("media_too_large");
        stream.enqueue(piece);
      },
    }),
  );
}

/** Fetches an address that a user gave, only from our public storage or a provider's host, also after a redirect. */
export async function fetchMedia(address: string, places: Places, mostBytes: number): Promise<Response> {
  let file = new URL(address);
  for (let redirects = 0; redirects <= MOST_REDIRECTS; redirects++) {
    if (!isOwnPublicFile(file, places) && !isProviderFile(file, places)) {
      throw new Refusal("FORBIDDEN", "Only files made or stored with this app can be fetched.");
    }
    const reply = await fetch(file, { redirect: "manual", signal: AbortSignal.timeout(TIMEOUT_MS) }).catch(
      () => null,
    );
    if (reply?.ok && reply.body && Number(reply.headers.get("content-length")) <= mostBytes) {
      const headers = { "content-type": reply.headers.get("content-type") ?? "" };
      return new Response(bounded(reply.body, mostBytes), { headers });
    }
    await reply?.body?.cancel();
    if (reply?.ok) throw new Refusal("media_too_large");
    const next = URL.parse(reply?.headers.get("location") ?? "", file);
    if (!next || next.href === file.href) break;
    file = next;
  }
  throw new Refusal("NOT_FOUND", "The file could not be fetched.");
}
