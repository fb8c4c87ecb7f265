/*
 * Draws one AI task as a list row with its status, title, time, intent code and the Quon spent.
 * The status picks the icon, the color and the label from three separate tables, so a new status
 * needs an entry in each of them.
 */
import { clsx } from "clsx";
import { Check, Clock, LoaderCircle, TriangleAlert } from "lucide-react";
import { formatQuon } from "@/core/format/quon";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { ListRow } from "@/ui/content/ListRow";
import type { AITask } from "./sampleTasks";
import { textRule, texts } from "./texts";

/**
 * The running sign is the one that spins, and only for users who have not asked for reduced
 * motion.
 */
const TASK_STATUS_SIGNS = { running: LoaderCircle, succeeded: Check, failed: TriangleAlert, queued: Clock };

/** These shades are too pale for text on white, so the light theme takes its own of each tone. */
const TASK_STATUS_COLORS = {
  running: "text-[#60a5fa] light:text-info",
  succeeded: "text-[#22c55e] light:text-success",
  failed: "text-[#ef4444] light:text-danger",
  queued: "text-[#94a3b8] light:text-muted",
};

export function AITaskRow({ task }: { task: AITask }) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  const Sign = TASK_STATUS_SIGNS[task.status];
  // One class colors the sign, the label and the disc behind the sign, since the disc's pale fill
  // is taken from the current text color.
  const color = TASK_STATUS_COLORS[task.status];

  // The minus before the amount is fixed text, so spent_quon is shown as a positive figure taken
  // out of the wallet.
  return (
    <ListRow
      truncate
      leading={
        <span className={clsx("grid size-9 shrink-0 place-items-center rounded-full bg-current/12", color)}>
          <Sign
            aria-hidden
            className={clsx("size-4", task.status === "running" && "motion-safe:animate-spin")}
          />
        </span>
      }
      title={t(task.title)}
      description={
        <span className="text-xs tabular-nums">
          {formatDate(task.created_at, "shortDayTime")} ·{" "}
          <span className="font-mono text-2xs">{task.intent_code}</span>
        </span>
      }
      value={
        <>
          <span className={clsx("block font-semibold text-2xs uppercase tracking-wide", color)}>
            {t(texts.taskStatus[task.status])}
          </span>
          −{formatQuon(task.spent_quon)}
        </>
      }
    />
  );
}
