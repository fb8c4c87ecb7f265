const MARK = "\uFEFF";

/**
 * A text that begins with the mark of UTF-8, if it needs one. Stored files name no character set, and a browser takes a text
 * without either for Western European. One in another encoding comes back as it is.
 */
export async function markedText(file: File): Promise<File> {
  if (!/\.(txt|md)$/i.test(file.name)) return file;
  try {
    const decoder = new TextDecoder("utf-8", { fatal: true, ignoreBOM: true });
    const text = decoder.decode(await file.arrayBuffer());
    if (text.startsWith(MARK) || !/\P{ASCII}/u.test(text)) return file;
  } catch {
    return file;
  }
  return new File([MARK, file], file.name, { type: file.type, lastModified: file.lastModified });
}
