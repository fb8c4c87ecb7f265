/*
 * Builds the meeting notes: a table of what was said in the latest call, then a blank table for
 * action items. compose gets the first section from recordOfLatestCall, which picks the newest
 * thread, reads its newest lines and ends the call at the first long silence. Lines stay newest
 * first until the table's rows are made, which turns them round.
 */
import { type DocumentKind, minuteOf, type Section, type Sources, TIME_COLUMN } from "../content.ts";

// What can be laid out within a hosted function's 2 s of CPU.
const MAX_LINES = 300;
const MAX_CHARACTERS = 30_000;
/** A thread outlives its calls: a silence this long ends one. */
const LONGEST_PAUSE_MS = 30 * 60_000;
const BLANK_ACTION_ROWS = 5;

const texts = {
  record: { en: "Record of the latest call", zh: "最近一次通话的记录" },
  noRecord: { en: "There is no recorded call or voice conversation yet.", zh: "暂无通话或语音对话记录。" },
  cut: { en: "The call was long: only its last part is listed.", zh: "通话较长，仅列出最后一部分内容。" },
  said: { en: "What was said", zh: "内容" },
  actions: { en: "Decisions and action items", zh: "决议与待办事项" },
  item: { en: "Item", zh: "事项" },
  owner: { en: "Owner", zh: "负责人" },
  due: { en: "Due", zh: "截止日期" },
};

async function recordOfLatestCall({ client, t }: Sources): Promise<Section> {
  const { data: thread } = await client
    .from("conversations")
    .select("id, title")
    .in("type", ["ai_call", "voice_chat"])
    .not("last_message", "is", null)
    .order("last_message_at", { ascending: false })
    .limit(1)
    .maybeSingle()
    .throwOnError();
  if (!thread) return { heading: t(texts.record), paragraphs: [t(texts.noRecord)] };

  // One line more than can be listed is read, so that a call of over 300 lines comes out longer
  // than its list and gets the remark about the cut.
  const { data: lines } = await client
    .from("conversation_messages")
    .select("content, created_at")
    .eq("conversation_id", thread.id)
    .order("created_at", { ascending: false })
    .limit(MAX_LINES + 1)
    .throwOnError();
  const times = lines.map(({ created_at }) => Date.parse(created_at));
  // Finds the oldest line of the latest call. With lines at 10:00, 9:58 and 9:10, the gap of 48
  // minutes gives index 1, so two lines are kept. The last line read is compared with 0 and so
  // matches when no gap did; without lines the index is -1 and the slice below is empty.
  const opening = times.findIndex((time, index) => time - (times[index + 1] ?? 0) > LONGEST_PAUSE_MS);
  const call = lines.slice(0, opening + 1);
  let characters = 0;
  // The sum also grows by the lines that are dropped, so once it passes the limit no older line
  // gets in, however short, and the record has no holes.
  const listed = call.slice(0, MAX_LINES).filter(({ content }) => {
    characters += content.length;
    return characters <= MAX_CHARACTERS;
  });

  return {
    heading: t(texts.record),
    paragraphs: [thread.title, ...(listed.length < call.length ? [t(texts.cut)] : [])],
    table: {
      columns: [
        { title: t(TIME_COLUMN), width: 20 },
        { title: t(texts.said), width: 90 },
      ],
      rows: listed.toReversed().map(({ created_at, content }) => [minuteOf(created_at), content]),
    },
  };
}

/** What was said in the user's latest call, and room to write down what follows from it. */
export const meetingNotes: DocumentKind = {
  title: { en: "Meeting notes", zh: "会议纪要" },
  async compose(sources) {
    const { t } = sources;
    const columns = [
      { title: t(texts.item), width: 60 },
      { title: t(texts.owner), width: 20 },
      { title: t(texts.due), width: 20 },
    ];
    const rows = Array.from({ length: BLANK_ACTION_ROWS }, (_, index) => [`${index + 1}.`, "", ""]);
    return {
      sections: [await recordOfLatestCall(sources), { heading: t(texts.actions), table: { columns, rows } }],
    };
  },
};
