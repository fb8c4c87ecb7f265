import { Lock } from "lucide-react";

export function PrivacyNote({ children }: { children: string }) {
  return (
    <p className="flex justify-center gap-1.5 px-2 text-subtle text-xs">
      <Lock aria-hidden className="mt-px size-3.5 shrink-0" />
      {children}
    </p>
  );
}
