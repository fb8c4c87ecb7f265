/*
 * Gives one new operator 2001 review rows and has readAllRows collect them through a query that is
 * limited to that operator.
 */
import "./device.ts";
import { expect, test } from "vitest";
import { readAllRows } from "@/core/backend/rows";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";

test("a console's list is read past the limit of one reply, each row once", async () => {
  const { id, client } = await createOperator();
  await sql`
    insert into kyc_review_queue (user_id, trigger_event, reason)
    select ${id}, 'test', '' from generate_series(1, 2001)`;

  const rows = await readAllRows(() =>
    client.from("kyc_review_queue").select("id").eq("user_id", id).order("id"),
  );
  // The set drops repeated ids, so a row that came twice would make the second count smaller.
  expect([rows.length, new Set(rows.map((row) => row.id)).size]).toEqual([2001, 2001]);
});
