/*
 * Schedules a meeting and a class for each demo host, then prepares Alice's trip meeting in more
 * detail. The other hosts' sessions need nothing more, so their ids are dropped. The trip's id is
 * kept, because its knowledge, its invitation card and its guest invite all refer to that session.
 */
import type { ISql } from "postgres";
import { chunkText } from "../functions/_shared/chunks.ts";
import { scheduleSession } from "../functions/meetings/scheduling.ts";
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

const { alice, wei, sofia, kenji, owner } = demoUsers;

const PLANS = [
  { host: wei, meeting: "春季新品评审会", lesson: "茶艺入门：第一课" },
  { host: sofia, meeting: "Revisión de la colección", lesson: "Español para viajeros" },
  { host: kenji, meeting: "週次プロダクト会議", lesson: "はじめての写真講座" },
  { host: owner, meeting: "Monthly platform review", lesson: "Welcome class for new creators" },
];

/**
 * The key becomes the label of the entry, and its ending decides the source: "kyoto-notes.md" is
 * stored as a document, "Agenda" as manual text.
 */
const KNOWLEDGE = {
  Agenda: "1. Dates and flights\n2. The tea house in Gion\n3. Who books what, and by when",
  "kyoto-notes.md":
    "# Kyoto in April\n\nThe blossom usually peaks in the first week. Temples open at 8:30 and are quiet until ten.",
};

/**
 * Cuts the time down to the full hour, in the time zone of the machine: run at 14:37, three days
 * ahead means 14:00 on that day.
 */
function onTheHourIn(days: number) {
  const time = new Date(Date.now() + days * 86_400_000);
  time.setMinutes(0, 0, 0);
  return time;
}

/** Gives the meeting's id. */
async function seedMeetingAndClass(sql: ISql, { host, meeting, lesson }: (typeof PLANS)[number]) {
  const common = { scheduled_duration_min: 60, translation_enabled: true, host_translation_funded: true };
  await scheduleSession(sql, host.id, {
    ...common,
    title: lesson,
    session_type: "education",
    scheduled_at: onTheHourIn(5),
  });
  // No session type is given here, unlike for the class above. This id is the one returned, so
  // callers get the meeting and not the class.
  return scheduleSession(sql, host.id, { ...common, title: meeting, scheduled_at: onTheHourIn(3) });
}

export async function seedMeetings({ sql }: SeedContext) {
  for (const plan of PLANS) await seedMeetingAndClass(sql, plan);
  const trip = await seedMeetingAndClass(sql, {
    host: alice,
    meeting: "Kyoto trip planning",
    lesson: "Everyday English",
  });

  for (const [label, text] of Object.entries(KNOWLEDGE)) {
    const source = label.endsWith(".md") ? "document" : "manual";
    // The text is split into chunks before it is handed over, and each label is added by a call of
    // its own.
    await sql`select private.add_session_knowledge(${alice.id}, ${trip}, ${source}, ${label}, ${chunkText(text)})`;
  }
  // The two conditions pick one session and one user, so the join gives a single row and each
  // function runs once.
  await sql`
    select private.send_invitation_card(${alice.id}, session, invitee.zumi_number, 'Bring your wish list!'),
      private.issue_guest_invite(session.host_zumi_number, '10 years', 'demo-invite')
    from act_sessions as session, users as invitee where session.id = ${trip} and invitee.user_id = ${sofia.id}`;
}
