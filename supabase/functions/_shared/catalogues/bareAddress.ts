/** The bare, lower-cased address of "Name <address>". Null for anything that is not one plain address. */
export function bareAddress(sender: string) {
  const address = (/<([^<>]*)>\s*$/.exec(sender)?.[1] ?? sender).trim().toLowerCase();
  return address.length <= 254 && /^[\w.!#$%&'*+/=?^`{|}~-]+@[a-z\d.-]+$/.test(address) ? address : null;
}
