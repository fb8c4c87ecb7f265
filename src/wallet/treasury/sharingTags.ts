/*
 * Writes a pool's name and purpose into the page head's meta tags. An existing tag is reused, so
 * calling again for another pool overwrites the old values instead of adding duplicates.
 */
import type { PublicPoolLedgerRow } from "./api";

function setMeta(attribute: "name" | "property", key: string, content: string) {
  const tag =
    document.head.querySelector(`meta[${attribute}="${key}"]`) ??
    document.head.appendChild(document.createElement("meta"));
  // Gives a newly created tag its key, which lets the selector above find it on the next call.
  tag.setAttribute(attribute, key);
  tag.setAttribute("content", content);
}

export const tabTitle = ({ pool_name }: PublicPoolLedgerRow) => `${pool_name} · Zumi Public Ledger`;

/** Names the pool in the preview of a shared link. */
export function setSharingTags(pool: PublicPoolLedgerRow, zumiNumber: string) {
  const { pool_name, pool_purpose } = pool;
  setMeta("name", "description", `${pool_name} · ${pool_purpose} · Zumi platform public on-chain ledger`);
  setMeta("property", "og:title", tabTitle(pool));
  setMeta("property", "og:description", `${pool_name} (${zumiNumber}) — Public Ledger`);
}
