import { queryOptions, useQuery } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { unwrap } from "@/core/backend/outcome";
import { useLanguage } from "@/core/language/LanguageProvider";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { soundOf } from "@/mall/works/sound";
import { VideoActionBar } from "@/publishing/delivery/VideoActionBar";
import { Button } from "@/ui/actions/Button";
import { readTask } from "../tasks/api";
import { draftOf, draftText } from "../tasks/chatTask";
import { phaseOf } from "../tasks/phases";
import { useOptionalTaskMode } from "../tasks/TaskModeProvider";
import { texts } from "./texts";

const taskQuery = (id: string) =>
  queryOptions({ queryKey: ["made-clip-task", id], queryFn: () => unwrap(readTask(id)) });

interface MadeClipActionsProps {
  videoUrl: string;
  title: string;
  taskId: string;
}

/** Publishes, sends or saves a clip that stands in the chat, also long after its task was closed. */
export default function MadeClipActions({ videoUrl, title, taskId }: MadeClipActionsProps) {
  const t = useText();
  const { lang } = useLanguage();
  const current = useOptionalTaskMode()?.currentTask;
  const isCurrent = current?.id === taskId;
  // Read once the review is over, in which music and a voice may be chosen.
  const stored = useQuery({ ...taskQuery(taskId), enabled: !isCurrent });
  const task = isCurrent ? current : stored.data;
  // The review above has the same buttons, but for the latest version alone.
  const isReviewed = isCurrent && ["reviewing", "publishing"].includes(phaseOf(current));
  if (isReviewed && draftText(current, "result_url") === videoUrl) return null;

  // Without it, the clip would go out silent.
  if (task === undefined) {
    return (
      stored.isError && (
        <Button size="sm" variant="outline" icon={RefreshCw} onClick={() => stored.refetch()}>
          {t(texts.retry)}
        </Button>
      )
    );
  }

  const isCn = readsChinese("zhOnly", lang);
  return (
    <VideoActionBar
      mode="oneclick"
      videoUrl={videoUrl}
      isCn={isCn}
      draftData={task && { ...draftOf(task), ...soundOf(task.draft_data, videoUrl) }}
      title={title || texts.untitled[langCodeOf(isCn)]}
    />
  );
}
