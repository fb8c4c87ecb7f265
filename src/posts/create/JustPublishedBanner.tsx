import { X } from "lucide-react";
import { useEffect, useState } from "react";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { Alert, AlertDescription, AlertTitle } from "@/ui/content/Alert";
import { type JustPublishedPreview, takeJustPublished } from "./justPublished";
import { texts } from "./texts";

export function JustPublishedBanner() {
  const t = useText();
  const formatDate = useFormatDate();
  const [record, setRecord] = useState<JustPublishedPreview | null>(null);
  useEffect(() => {
    const taken = takeJustPublished();
    if (taken) setRecord(taken);
  }, []);
  if (!record) return null;

  return (
    <div className="mx-auto w-full max-w-page p-3 pb-0">
      <Alert
        variant="warning"
        action={<IconButton label={t(texts.dismiss)} icon={X} size="sm" onClick={() => setRecord(null)} />}
      >
        <AlertTitle>{t(texts.notPublished)}</AlertTitle>
        <AlertDescription>
          {t(texts.chosen)} {record.platforms.map(({ name }) => name).join(" · ")}
          <br />
          {formatDate(record.published_at, "dateTime")}
        </AlertDescription>
      </Alert>
    </div>
  );
}
