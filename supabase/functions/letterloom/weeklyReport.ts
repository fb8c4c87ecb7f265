import { type Context, jobFunction } from "../_shared/serverFunction.ts";
import { sideBySide, takeFrom } from "../_shared/sideBySide.ts";
import { mayPass } from "./mayPass.ts";
import { PATIENCE_MS } from "./prompts.ts";
import { timeZoneOf } from "./pushRules.ts";

type Report = {
  user_id: string;
  week_start: string;
  language: string | null;
  total_received: number;
  total_processed: number;
  anxiety_score: number;
};

const RUN_MS = 100_000;

/** The model is given the figures alone, and no sender. */
function adviceOn({ port }: Context, report: Report) {
  const task = `You are My AI, a kind assistant. In the language "${report.language ?? "en"}", give two short tips for a calmer inbox.`;
  const figures = `Last week I got ${report.total_received} mails and read ${report.total_processed}. My stress score is ${report.anxiety_score} of 100.`;
  return port("languageModel").complete({
    turns: [
      { role: "system", content: task },
      { role: "user", content: figures },
    ],
    patienceMs: PATIENCE_MS,
  });
}

/** The figures stand at once. While the model fails, the job does too, and so is called again for the advice. */
export const emailWeeklyReport = jobFunction({
  name: "email-weekly-report",
  async run(context) {
    const { sql, settings } = context;
    await sql`select private.report_mail_week(${timeZoneOf(settings)})`;
    const unadvised = await sql<Report[]>`
      select user_id, week_start::text, language, total_received, total_processed, anxiety_score
      from email_health_metrics left join user_profiles using (user_id)
      where ai_advice is null and week_start > now() - interval '14 days' order by random()`;

    let left = unadvised.length;
    let failure: unknown;
    const take = takeFrom(unadvised);
    await sideBySide({
      atOnce: 5,
      take: async (room) => (failure ? [] : take(room)),
      deadline: Date.now() + RUN_MS,
      async run(report) {
        try {
          const ai_advice = await adviceOn(context, report);
          await sql`
            update email_health_metrics set ai_advice = ${ai_advice}
            where user_id = ${report.user_id} and week_start = ${report.week_start}`;
          left--;
        } catch (error) {
          failure = error;
        }
      },
    });
    if (failure && !mayPass(failure)) console.warn("[email-weekly-report] there is no advice:", failure);
    else if (left > 0) throw failure ?? new Error("Not all reports have their advice yet.");
  },
});
