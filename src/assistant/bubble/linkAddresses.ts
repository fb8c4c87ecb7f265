// Only the characters of an address, so that it ends at a quote, at a tag and at the Chinese that follows it.
const ADDRESS = /\bhttps?:\/\/(?:(?!&[lg]t;)[\w\-.~:/?#[\]@!$&'()*+,;=%])+/gi;
/** What ends the sentence or the bracket around an address. */
const TAIL = /(?:[.,:;!?'*]|(?<!\([^)]*)\))+$/;

/** Makes links of the web addresses in a text whose markup has been escaped. */
export function linkAddresses(html: string): string {
  return html.replace(ADDRESS, (found) => {
    const tail = TAIL.exec(found.replaceAll("&amp;", "&amp_"))?.[0] ?? "";
    const address = found.slice(0, found.length - tail.length);
    return `<a href="${address}" target="_blank" rel="noreferrer">${address}</a>${tail}`;
  });
}
