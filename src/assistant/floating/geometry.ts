import type { Position } from "@/ui/actions/useDrag";

const HIT_BOX = 56;
/** From the top of the hit box to the lower edge of the circle inside it. */
const CIRCLE_BOTTOM = 6 + 44;
const NAV_GAP = 4;
const EDGE_MARGIN = 8;
const DEFAULT_RIGHT_OFFSET = 10;
const COLUMN_WIDTH = 430;

/** The top left corner of the hit box, within the shell. */
export interface ShellRect {
  left: number;
  top: number;
  width: number;
  height: number;
  /** Where the bottom navigation begins, within the shell. */
  navTop?: number;
}

const rectOf = (selector: string) => document.querySelector(selector)?.getBoundingClientRect();

export function shellRect(): ShellRect {
  const column = Math.min(COLUMN_WIDTH, innerWidth);
  const { left, top, width, height } = rectOf(".app-shell") ?? {
    left: (innerWidth - column) / 2,
    top: 0,
    width: column,
    height: innerHeight,
  };
  const nav = rectOf("[data-bottom-nav]");
  return { left, top, width, height, navTop: nav && nav.top - top };
}

function floatingButtonMaxY({ height, navTop }: ShellRect): number {
  const limit = navTop === undefined ? height - EDGE_MARGIN : navTop - NAV_GAP;
  return Math.max(height / 2, limit - CIRCLE_BOTTOM);
}

/** Keeps the button in the lower half of the shell, above the navigation. */
export function clampFloatingButton({ x, y }: Position, shell: ShellRect): Position {
  return {
    x: Math.max(EDGE_MARGIN, Math.min(x, shell.width - HIT_BOX - EDGE_MARGIN)),
    y: Math.max(shell.height / 2, Math.min(y, floatingButtonMaxY(shell))),
  };
}

export function defaultPosition(shell: ShellRect): Position {
  return { x: shell.width - HIT_BOX - DEFAULT_RIGHT_OFFSET, y: floatingButtonMaxY(shell) };
}
