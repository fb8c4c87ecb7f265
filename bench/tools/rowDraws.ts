import type { Page } from "@playwright/test";

/** What is read here of a node in React's tree. */
interface Fiber {
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
  flags: number;
  memoizedProps: { message?: { id?: string } } | null;
}

declare global {
  interface Window {
    /** A message's id for each commit in which a component of its row ran. */
    rowDraws: string[];
  }
}

/** Listens as React's developer tools do, which a production build also allows. */
function listenToCommits() {
  const PERFORMED_WORK = 1;
  window.rowDraws = [];

  function visit(first: Fiber | null, enclosingRow: string | undefined, drawn: Set<string>) {
    for (let fiber = first; fiber; fiber = fiber.sibling) {
      const row = enclosingRow ?? fiber.memoizedProps?.message?.id;
      if (row && fiber.flags & PERFORMED_WORK) drawn.add(row);
      // Children that React did not enter still carry the flags of an earlier commit.
      if (fiber.child !== fiber.alternate?.child) visit(fiber.child, row, drawn);
    }
    return drawn;
  }

  Object.assign(window, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot(_renderer: number, root: { current: Fiber }) {
        window.rowDraws.push(...visit(root.current, undefined, new Set()));
      },
    },
  });
}

/** Call before the app loads. The function that it gives takes the draws since it was last called. */
export async function watchRowDraws(page: Page) {
  await page.addInitScript(listenToCommits);
  return () => page.evaluate(() => window.rowDraws.splice(0));
}
