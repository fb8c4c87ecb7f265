import { useState } from "react";
import { useLocation } from "react-router";
import { DESKTOP_NAV_TREE } from "./navTree";
import { type Selection, selectionAt } from "./selection";

/** The selection follows the address; between two addresses a click may set it, as actions have none. */
export function useSelection() {
  const { pathname, search } = useLocation();
  const location = pathname + search;
  const [followed, setFollowed] = useState(location);
  const [selection, select] = useState<Selection>(
    () => selectionAt(location) ?? { section: DESKTOP_NAV_TREE[0] },
  );

  if (followed !== location) {
    setFollowed(location);
    select(selectionAt(location) ?? selection);
  }
  return [selection, select] as const;
}
