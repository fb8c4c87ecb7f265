import { type SessionPlan, scheduleSession } from "../../../supabase/functions/meetings/scheduling.ts";
import { sql } from "../backend.ts";

type Meeting = { id: string; meeting_number: string; meeting_password: string };

/** A meeting that the user hosts in an hour. */
export async function scheduleMeeting(host: { id: string }, plan: Partial<SessionPlan> = {}) {
  const scheduled_at = new Date(Date.now() + 3_600_000);
  const id = await scheduleSession(sql, host.id, { title: "Weekly sync", scheduled_at, ...plan });
  const [meeting] = await sql<
    [Meeting]
  >`select id, meeting_number, meeting_password from act_sessions where id = ${id}`;
  return meeting;
}

/** A meeting that has started, with nobody in its room yet. */
export async function liveMeeting(host: { id: string }, plan?: Partial<SessionPlan>) {
  const meeting = await scheduleMeeting(host, plan);
  await sql`select private.start_session(${host.id}, ${meeting.id})`;
  return meeting;
}

/** Gives the token of a guest's personal link. */
export async function issueGuestInvite(host: { zumiNumber: string }, validFor = "1 day") {
  const [{ path }] = await sql<
    [{ path: string }]
  >`select private.issue_guest_invite(${host.zumiNumber}, ${validFor}::text::interval) as path`;
  return path.replace("/g/", "");
}
