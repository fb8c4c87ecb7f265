/*
 * A card with a title, an optional paragraph and an optional link to the philosophy page. Whether
 * a link rule is given decides both if the link appears and how it is translated.
 */
import type { ReactNode } from "react";
import { Link } from "react-router";
import type { TextRule } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { texts } from "./texts";

interface PrincipleCardProps {
  title: string;
  /** The text rule of a page that links to the philosophy. */
  linkRule?: TextRule;
  /**
   * Rendered inside a paragraph element, so pass inline content only.
   */
  children?: ReactNode;
}

/** Says that VIP cannot be bought. */
export function PrincipleCard({ title, linkRule, children }: PrincipleCardProps) {
  // The hook must run on every render, so a fallback rule stands in when there is no link to
  // translate.
  const t = useText(linkRule ?? "zhAndTw");
  return (
    <Card className="flex flex-col items-start gap-1.5 border-warning/30 bg-linear-to-br from-warning/15">
      <h2 className="font-semibold text-warning">{title}</h2>
      {children && <p className="text-muted text-sm">{children}</p>}
      {linkRule && (
        <Link
          to="/about/vip-philosophy"
          className="touch-target relative font-medium text-sm hover:underline"
        >
          {t(texts.learnPhilosophy)}
        </Link>
      )}
    </Card>
  );
}
