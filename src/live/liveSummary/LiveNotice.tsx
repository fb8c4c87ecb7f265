import type { ReactNode } from "react";

interface LiveNoticeProps {
  emoji: string;
  title: string;
  description: string;
  children: ReactNode;
}

/** What stands in the middle of a room that is not on air. */
export function LiveNotice({ emoji, title, description, children }: LiveNoticeProps) {
  return (
    <div className="m-auto flex w-full max-w-md animate-fade-in flex-col items-center px-5 py-8 text-center">
      <span aria-hidden className="text-6xl">
        {emoji}
      </span>
      <h1 className="mt-5 text-headline">{title}</h1>
      <p className="wrap-anywhere mt-2 mb-7 text-muted">{description}</p>
      {children}
    </div>
  );
}
