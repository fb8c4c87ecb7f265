/** Opens the system's share sheet. "failed" also where the device has none, or none that takes these files. */
export async function shareBySystem(data: ShareData): Promise<"shared" | "cancelled" | "failed"> {
  if (!navigator.share || (data.files && !navigator.canShare?.({ files: data.files }))) return "failed";
  try {
    await navigator.share(data);
    return "shared";
  } catch (error) {
    return error instanceof DOMException && error.name === "AbortError" ? "cancelled" : "failed";
  }
}
