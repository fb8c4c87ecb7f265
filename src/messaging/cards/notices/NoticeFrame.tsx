/*
 * Gives notice cards a common frame: placed by sender, with the content on top and the actions in
 * a row below.
 */
import { clsx } from "clsx";
import type { ReactNode } from "react";
import { cardPlacement } from "../cardPlacement";

interface NoticeFrameProps {
  /**
   * Names the article for assistive technology; the frame does not draw it.
   */
  label: string;
  isMine?: boolean;
  /** Buttons, side by side under a hairline. */
  actions: ReactNode;
  children: ReactNode;
}

export function NoticeFrame({ label, isMine = false, actions, children }: NoticeFrameProps) {
  return (
    <article
      aria-label={label}
      className={clsx(cardPlacement(isMine), "w-96 overflow-hidden border bg-surface shadow-card")}
    >
      {children}
      <div className="flex flex-wrap gap-1 border-t p-2 *:grow *:px-2">{actions}</div>
    </article>
  );
}
