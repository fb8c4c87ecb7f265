// Only the characters of an address, so that it ends at a quote, at a tag and at the Chinese that follows it.
const ADDRESS = /\bhttps?:\/\/(?:(?!&[lg]t;)[\w\-.~:/?#[\]@!$&'()*+,;=%])+/gi;

const count = (text: string, character: string) => text.split(character).length - 1;

/** Where an address ends, without what ends the sentence or the bracket around it. */
function lengthOf(address: string): number {
  let open = count(address, ")") - count(address, "(");
  for (let end = address.length; ; end--) {
    const last = address.charAt(end - 1);
    const closesText = last === ")" && open-- > 0;
    const isAmpersand = last === ";" && address.endsWith("&amp;", end);
    if (!closesText && (isAmpersand || !/[.,:;!?'*]/.test(last))) return end;
  }
}

/** Makes links of the web addresses in a text whose markup has been escaped. */
export function linkAddresses(html: string): string {
  return html.replace(ADDRESS, (found) => {
    const address = found.slice(0, lengthOf(found));
    if (address.endsWith("//")) return found;
    return `<a href="${address}" target="_blank" rel="noreferrer">${address}</a>${found.slice(address.length)}`;
  });
}
