import { jobFunction } from "../../_shared/serverFunction.ts";

/** The service holds only so many voices, and nobody may use one that was replaced. */
export const forgetUnusedVoices = jobFunction({
  name: "forget-unused-voices",
  async run({ sql, port }) {
    for (const { name } of await sql<{ name: string }[]>`select name from private.unused_voices() as name`) {
      try {
        await port("voiceClone").forget(name);
        await sql`delete from private.cloned_voices where name = ${name}`;
      } catch (error) {
        console.warn("[forget-unused-voices] a voice was left for the next run:", error);
      }
    }
  },
});
