/** Safari reads the address some time after the click, so it cannot be revoked at once. */
const ADDRESS_LIFETIME_MS = 60_000;

/** Hands a file to the browser's downloads. */
export function downloadFile(content: Blob, fileName: string) {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(content);
  link.download = fileName;
  document.body.append(link);
  link.click();
  link.remove();
  setTimeout(() => URL.revokeObjectURL(link.href), ADDRESS_LIFETIME_MS);
}
