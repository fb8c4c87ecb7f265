import { type Context, jobFunction } from "../_shared/serverFunction.ts";
import { timeZoneOf } from "./pushRules.ts";

type Week = {
  user_id: string;
  week_start: string;
  language: string | null;
  total_received: number;
  total_processed: number;
  anxiety_score: number;
  top_anxiety_senders: { sender: string; count: number }[];
};

/** The model is given the figures alone, and no sender. */
async function adviceOn({ port }: Context, week: Week) {
  const task = `You are My AI, a kind assistant. In the language "${week.language ?? "en"}", give two short tips for a calmer inbox.`;
  const figures = `Last week I got ${week.total_received} mails and read ${week.total_processed}. My stress score is ${week.anxiety_score} of 100.`;
  try {
    return await port("languageModel").complete({
      turns: [
        { role: "system", content: task },
        { role: "user", content: figures },
      ],
      replyTokens: 300,
    });
  } catch (error) {
    console.warn("[email-weekly-report] writing the advice failed:", error);
    return null;
  }
}

export const emailWeeklyReport = jobFunction({
  name: "email-weekly-report",
  async run(context) {
    const { sql, settings } = context;
    const weeks = await sql<Week[]>`select * from private.unreported_mail_weeks(${timeZoneOf(settings)})`;
    for (const week of weeks) {
      const { language: _, ...figures } = week;
      const report = {
        ...figures,
        top_anxiety_senders: sql.json(week.top_anxiety_senders),
        ai_advice: await adviceOn(context, week),
      };
      await sql`insert into email_health_metrics ${sql(report)} on conflict do nothing`;
    }
  },
});
