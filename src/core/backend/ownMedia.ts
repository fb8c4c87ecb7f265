import { serviceUrl } from "./client";

/**
 * A picture's address if it may be loaded unasked, else null. Whoever wrote an outside address would learn
 * from its request who is looking, when and from where.
 */
export function ownMedia(address: string | null | undefined): string | null {
  if (!address) return null;
  try {
    const { href, protocol } = new URL(address, location.href);
    const onDevice = protocol === "data:" || protocol === "blob:";
    const ours = [serviceUrl("storage"), location.origin].some((root) => href.startsWith(`${root}/`));
    return onDevice || ours ? address : null;
  } catch {
    return null;
  }
}
