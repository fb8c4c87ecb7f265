import type { ISql, Sql } from "postgres";

interface InsideDeed<Reply> {
  /** The user's, from the field `deedKey`. */
  key: string;
  /** What was asked for, in words that a repeat has too. */
  terms: string;
  act(tx: ISql): Promise<Reply>;
}

/** Changes the database once for a user's key. A repeat gets the first reply. */
export const onceInside = <Reply extends object>(
  { sql, user }: { sql: Sql; user: { id: string } },
  { key, terms, act }: InsideDeed<Reply>,
): Promise<Reply> =>
  sql.begin(async (tx): Promise<Reply> => {
    const [deed] = await tx<[{ id: string; repeated: boolean; reply: Reply }]>`
      select * from private.begin_deed(${user.id}, ${key}, ${terms})`;
    if (deed.repeated) return deed.reply;
    const reply = await act(tx);
    await tx`update private.deeds set reply = ${tx.json({ ...reply })} where id = ${deed.id}`;
    return reply;
  });
