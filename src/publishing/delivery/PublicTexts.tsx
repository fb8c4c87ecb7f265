import { Card } from "@/ui/content/Card";
import type { MadeVideo } from "./madeVideo";
import { texts } from "./texts";

/** The words that go out with the video, so that nobody publishes them unseen. */
export function PublicTexts({ video: { title, description, language } }: { video: MadeVideo }) {
  return (
    <Card variant="inset" padding="sm" className="wrap-anywhere flex flex-col gap-1 text-left">
      <p className="text-muted text-xs">{texts.willBePublic[language]}</p>
      <p className="font-semibold">{title}</p>
      {description && description !== title && (
        <p className="whitespace-pre-wrap text-muted text-sm">{description}</p>
      )}
    </Card>
  );
}
