import type { Position } from "@/ui/actions/useDrag";

// Pixels at the usual text size: the button and the header grow with it.
const HIT_BOX = 56;
/** From the top of the hit box to the lower edge of the circle inside it. */
const CIRCLE_BOTTOM = 6 + 44;
const NAV_GAP = 4;
const EDGE_MARGIN = 8;
const COLUMN_WIDTH = 430;
/** The scanner's button and its distance from the edge. */
const SCANNER_ROOM = 44 + 8;
const HEADER_HEIGHT = 52;

/** The top left corner of the hit box, within the shell. */
export interface ShellRect {
  left: number;
  top: number;
  width: number;
  height: number;
  /** How much larger than usual the user reads. */
  scale?: number;
  /** Where the header ends, within the shell. */
  headerBottom?: number;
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
  const header = rectOf(".app-shell > header");
  const rootFont = Number.parseFloat(getComputedStyle(document.documentElement).fontSize);
  return {
    left,
    top,
    width,
    height,
    scale: rootFont / 16 || 1,
    headerBottom: header && header.bottom - top,
    navTop: nav && nav.top - top,
  };
}

function floatingButtonMaxY({ height, scale = 1, navTop }: ShellRect): number {
  const limit = navTop === undefined ? height - EDGE_MARGIN : navTop - NAV_GAP;
  return Math.max(height / 2, limit - CIRCLE_BOTTOM * scale);
}

/** In the shell's header, beside the scanner: the one place where the button covers nothing on any page. */
export function restingPosition({ width, scale = 1, headerBottom }: ShellRect): Position {
  return {
    x: width - (SCANNER_ROOM + HIT_BOX) * scale,
    y: (headerBottom ?? HEADER_HEIGHT * scale) - ((HEADER_HEIGHT + HIT_BOX) / 2) * scale,
  };
}

/** The button rests in the header until its user drags it down, and goes back when it is dragged up again. */
export const isAtRest = ({ y }: Position, { height }: ShellRect) => y < height / 4;

/** Keeps a button that has left the header in the lower half of the shell, above the navigation. */
export function clampFloatingButton(position: Position, shell: ShellRect): Position {
  if (isAtRest(position, shell)) return restingPosition(shell);
  return {
    x: Math.max(EDGE_MARGIN, Math.min(position.x, shell.width - HIT_BOX * (shell.scale ?? 1) - EDGE_MARGIN)),
    y: Math.max(shell.height / 2, Math.min(position.y, floatingButtonMaxY(shell))),
  };
}
