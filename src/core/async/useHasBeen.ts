import { useState } from "react";

/** Whether something has been true since the component appeared, as for a page that must not close on its edits. */
export function useHasBeen(isTrue: boolean): boolean {
  const [hasBeen, setHasBeen] = useState(isTrue);
  if (isTrue && !hasBeen) setHasBeen(true);
  return hasBeen;
}
