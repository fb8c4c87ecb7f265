import { useQuery } from "@tanstack/react-query";
import { Activity, CalendarClock } from "lucide-react";
import * as z from "zod/mini";
import type { Row } from "@/core/backend/client";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { Figures } from "../../Figures";
import { SettingCard } from "../SettingCard";
import { newestReportQuery } from "./api";
import { texts } from "./texts";

const STRESSORS_SHOWN = 5;

const stressorsSchema = z.catch(
  z.array(z.partial(z.looseObject({ sender: z.string(), email: z.string(), count: z.number() }))),
  [],
);

function anxietyColour(score: number) {
  if (score >= 70) return "text-danger";
  return score >= 40 ? "text-warning" : "text-success";
}

export function HealthTab({ userId }: { userId: string | null }) {
  const t = useText();
  const report = useQuery(newestReportQuery(userId));
  return (
    <QueryView
      query={report}
      frame={(state) => <Card>{state}</Card>}
      empty={<EmptyState icon={CalendarClock} title={t(texts.none)} />}
    >
      {(row) => <WeeklyReport report={row} />}
    </QueryView>
  );
}

function WeeklyReport({ report }: { report: Row<"email_health_metrics"> }) {
  const t = useText();
  const stressors = stressorsSchema
    .parse(report.top_anxiety_senders)
    .slice(0, STRESSORS_SHOWN)
    .map((entry) => ({ name: entry.sender || entry.email || JSON.stringify(entry), count: entry.count }));

  return (
    <>
      <Figures
        figures={[
          { label: t(texts.received), value: report.total_received },
          { label: t(texts.processed), value: report.total_processed },
          {
            label: t(texts.anxiety),
            value: (
              <>
                <Activity aria-hidden className="size-5" />
                {report.anxiety_score}
              </>
            ),
            className: anxietyColour(report.anxiety_score),
          },
        ]}
      />
      {stressors.length > 0 && (
        <SettingCard title={t(texts.stressors)}>
          <ol className="flex flex-col gap-2 text-sm">
            {stressors.map(({ name, count }) => (
              <li key={name} className="flex justify-between gap-3">
                <span className="truncate">{name}</span>
                <span className="text-muted tabular-nums">{count}</span>
              </li>
            ))}
          </ol>
        </SettingCard>
      )}
      {report.ai_advice && (
        <SettingCard title={t(texts.advice)}>
          <p className="wrap-anywhere whitespace-pre-line text-muted">{report.ai_advice}</p>
        </SettingCard>
      )}
    </>
  );
}
