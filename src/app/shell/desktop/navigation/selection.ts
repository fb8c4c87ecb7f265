import { DESKTOP_NAV_TREE, type NavEntry, type NavSection } from "./navTree";

export interface Selection {
  section: NavSection;
  item?: NavEntry;
}

/** Pages that an entry leads on to, at an address that is not below its own. */
const LED_ON_TO: Record<string, string> = { "/home/admin/settlements": "/home/admin/platform" };

/** A query of the page's own, such as "?open=…", must not hide which page it is. */
function leadsTo(target: string, location: string): boolean {
  return location.startsWith(target) && /^$|^[/?&]/.test(location.slice(target.length));
}

/** The entry with the longest target that the path and query fall under; of equals, the first. */
export function selectionAt(address: string): Selection | null {
  const location = LED_ON_TO[address] ?? address;
  let best: Selection | null = null;
  let bestLength = 0;
  for (const section of DESKTOP_NAV_TREE) {
    for (const item of [...(section.children ?? []), undefined]) {
      const { path } = item ?? section;
      if (!path || path.length <= bestLength || !leadsTo(path, location)) continue;
      best = { section, item };
      bestLength = path.length;
    }
  }
  return best;
}
