import { Refusal } from "../../_shared/Refusal.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { whileSeen } from "../../_shared/whileSeen.ts";
import { deckWork } from "../decks/deckWork.ts";
import { imageWork } from "../images/imageWork.ts";
import { filmWork } from "../microfilm/filmWork.ts";
import { failureCodeOf } from "../projects.ts";
import { videoWork } from "../video/videoWork.ts";
import type { StudioTask, Work } from "./studioTask.ts";

const WORKS: Record<StudioTask["task_type"], Work> = {
  video: videoWork,
  microfilm: filmWork,
  image: imageWork,
  ppt: deckWork,
};

/** Work that kills its runner must not be paid for again and again. */
const MOST_LOST_RUNNERS = 2;

async function takeSteps(context: Context, task: StudioTask, lostRunners: number) {
  const { sql } = context;
  const work = WORKS[task.task_type];
  const isWanted = async () =>
    (await sql`select from private.studio_work where task_id = ${task.id} and wanted`).count > 0;

  async function takeStep() {
    const canGoOn = await work.step(context, task);
    // So the runners that were lost before did not die of this work.
    await sql`update private.studio_work set lost_runners = 0 where task_id = ${task.id}`;
    return canGoOn;
  }

  try {
    if (lostRunners > MOST_LOST_RUNNERS) throw new Refusal("abandoned");
    while ((await isWanted()) && (await takeStep()));
  } catch (error) {
    await work.fail(context, task, failureCodeOf(error));
  }
  if (await isWanted()) return;
  await work.stop?.(context, task);
  await sql`delete from private.studio_work where task_id = ${task.id} and not wanted`;
}

/** Carries a task's work on as far as it goes without waiting. Whoever else tries meanwhile changes nothing. */
export async function carryOn(context: Context, taskId: string): Promise<void> {
  const { sql } = context;
  const [claimed] = await sql<{ address: string | null; lost_runners: number }[]>`
    update private.studio_work
    set seen_at = now(), stepped_at = now(), lost_runners = lost_runners + (seen_at is not null)::integer
    where task_id = ${taskId} and (seen_at is null or private.has_died(seen_at))
    returning address, lost_runners`;
  if (!claimed) return;
  const showLife = () =>
    sql`update private.studio_work set seen_at = now() where task_id = ${taskId} and seen_at is not null`;

  try {
    const [task] = await sql<[StudioTask]>`
      select id, user_id, chat_id, task_type, draft_data from chat_tasks where id = ${taskId}`;
    const payer = { userId: task.user_id, address: claimed.address };
    await whileSeen(showLife, () => takeSteps(context.paidBy(payer), task, claimed.lost_runners));
  } finally {
    await sql`update private.studio_work set seen_at = null where task_id = ${taskId}`;
  }
}
