import { ArrowLeft } from "lucide-react";
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { texts } from "./texts";

interface CardStepProps {
  title?: string;
  description?: ReactNode;
  onBack?: () => void;
  backLabel?: string;
  children: ReactNode;
}

/** One screen of an account card: the way back, a heading, and a column of controls. */
export function CardStep({ title, description, onBack, backLabel, children }: CardStepProps) {
  const t = useText();
  return (
    <section className="flex animate-fade-in flex-col gap-5 short:gap-4">
      {(title || onBack) && (
        <header>
          {onBack && (
            <Button variant="ghost" size="sm" icon={ArrowLeft} className="mb-2 -ml-2.5 px-2" onClick={onBack}>
              {backLabel ?? t(texts.back)}
            </Button>
          )}
          {title && (
            <h2 data-heading className="text-headline">
              {title}
            </h2>
          )}
          {description && <p className="wrap-anywhere mt-1.5 text-muted text-sm">{description}</p>}
        </header>
      )}
      {children}
    </section>
  );
}

export function Divider({ children }: { children: string }) {
  return (
    <p className="flex items-center gap-3 text-subtle text-xs before:h-px before:flex-1 before:bg-line-strong after:h-px after:flex-1 after:bg-line-strong">
      {children}
    </p>
  );
}

/** The last line of a card, which leads to the other one. */
export function SwitchLine({
  question,
  action,
  onClick,
}: {
  question: string;
  action: string;
  onClick: () => void;
}) {
  return (
    <p className="text-center text-muted text-sm">
      {question}
      <Button variant="link" size="sm" onClick={onClick}>
        {action}
      </Button>
    </p>
  );
}
