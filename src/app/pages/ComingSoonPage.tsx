/*
 * Fills the shared layout with a fixed icon and note; the optional `title` doubles as the heading.
 */
import { Sparkles } from "lucide-react";
import { useText } from "@/core/language/useText";
import { ComingSoonLayout } from "./ComingSoonLayout";
import { texts } from "./texts";

export function ComingSoonPage({ title }: { title?: string }) {
  const t = useText();
  return <ComingSoonLayout title={title} icon={Sparkles} heading={title} description={t(texts.polishing)} />;
}
