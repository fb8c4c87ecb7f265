const POPUP_NAME = "zumi_external_popup";
const NARROWEST_FOR_POPUP = 900;

const between = (value: number, least: number, most: number) =>
  Math.min(most, Math.max(least, Math.floor(value)));

function popupFeatures() {
  const width = between(innerWidth * 0.34, 420, 520);
  const height = between(innerHeight * 0.72, 560, 680);
  const left = Math.max(0, screenX + outerWidth - width - 24);
  const top = Math.max(0, screenY + outerHeight - height - 72);
  return `popup=yes,resizable=yes,scrollbars=yes,width=${width},height=${height},left=${left},top=${top}`;
}

/** Opens an outside page in a new tab, or beside a wide window in one reused popup. Null when that is blocked. */
export function openExternalLink(address: string): Window | null {
  if (innerWidth < NARROWEST_FOR_POPUP || innerWidth < innerHeight) return window.open(address, "_blank");
  const popup = window.open(address, POPUP_NAME, popupFeatures());
  popup?.focus();
  return popup;
}
