import { clsx } from "clsx";
import { Spinner } from "./Spinner";

export function LoadingState({ label, className }: { label?: string; className?: string }) {
  return (
    <div className={clsx("flex flex-1 flex-col items-center justify-center gap-3 weak:py-16", className)}>
      <Spinner label={label} />
      {label && (
        <p aria-hidden className="text-muted text-sm">
          {label}
        </p>
      )}
    </div>
  );
}
