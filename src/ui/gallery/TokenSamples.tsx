/*
 * Shows the type styles on one card and, on another, how text and badges look on each background,
 * so that poor contrast is seen at once in either theme.
 */
import { clsx } from "clsx";
import { Badge } from "../content/Badge";
import { Card } from "../content/Card";
import { Section } from "../frame/Section";

/**
 * Class names are written whole because Tailwind finds them by scanning the source; one put
 * together from parts would get no style. Each surface is drawn with all three text levels and all
 * five tones, so one more surface adds eight samples.
 */
const surfaces = ["bg-canvas", "bg-surface", "bg-raised", "bg-fill", "bg-fill-strong"];
const textLevels = ["text-fg", "text-muted", "text-subtle"];
const tones = ["accent", "success", "warning", "danger", "info"] as const;

export function TokenSamples() {
  return (
    <Section title="Type and colour">
      <Card variant="accent" padding="lg" className="space-y-1">
        <p className="w-fit text-brand text-display">Zumi Chat</p>
        <p className="text-headline">Headline 你好世界</p>
        <p className="text-title">Title 实时翻译通话</p>
        <p className="text-muted">Body text, quiet enough to read all day.</p>
      </Card>
      <Card padding="none">
        {surfaces.map((surface) => (
          <div key={surface} className={clsx("flex flex-wrap items-center gap-2 px-4 py-3 text-xs", surface)}>
            <span className="flex-1">{surface}</span>
            {textLevels.map((level) => (
              <span key={level} className={level}>
                {level}
              </span>
            ))}
            <div className="flex w-full gap-1">
              {tones.map((tone) => (
                <Badge key={tone} variant={tone}>
                  {tone}
                </Badge>
              ))}
            </div>
          </div>
        ))}
      </Card>
    </Section>
  );
}
