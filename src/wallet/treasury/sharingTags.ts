import type { PublicPoolLedgerRow } from "./api";

function setMeta(attribute: "name" | "property", key: string, content: string) {
  const tag =
    document.head.querySelector(`meta[${attribute}="${key}"]`) ??
    document.head.appendChild(document.createElement("meta"));
  tag.setAttribute(attribute, key);
  tag.setAttribute("content", content);
}

/** Names the pool in the tab's title and in the preview of a shared link. */
export function setSharingTags({ pool_name, pool_purpose }: PublicPoolLedgerRow, zumiNumber: string) {
  document.title = `${pool_name} · Zumi Public Ledger`;
  setMeta("name", "description", `${pool_name} · ${pool_purpose} · Zumi platform public on-chain ledger`);
  setMeta("property", "og:title", document.title);
  setMeta("property", "og:description", `${pool_name} (${zumiNumber}) — Public Ledger`);
}
