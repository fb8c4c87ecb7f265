import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { createOperator, makePlatformAdmin } from "../../../local-backend/testing/features/admins.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

test("users accept the version in force, once for all languages, and again when another is switched on", async () => {
  const agreement_key = randomUUID();
  await sql`
    insert into legal_agreements (version, language, effective_date, enabled, agreement_key, title, content)
    select *, ${agreement_key}, 'Terms', 'Text' from (values
      ('1', 'en', date '2020-01-01', true), ('1', 'zh', '2020-01-01', true),
      ('2', 'en', '2021-01-01', false), ('3', 'en', '2999-01-01', true)) as versions`;
  const [user, admin] = await Promise.all([createUser(), createUser()]);
  await makePlatformAdmin(admin);

  const read = async (language: string, client = user.client) => {
    const { body } = await callFunction(client, "legal-agreement-fetch", { agreement_key, language });
    return [body.agreement.version, body.agreement.language, body.needs_acceptance];
  };
  const accept = async (version: string) =>
    (await callFunction(user.client, "legal-agreement-accept", { agreement_key, version, language: "zh" }))
      .status;
  const [next] = await sql<[{ id: string }]>`
    select id from legal_agreements where agreement_key = ${agreement_key} and version = '2'`;

  expect(await read("zh", visitorClient())).toEqual(["1", "zh", true]);
  expect([await accept("2"), await accept("3"), await accept("1"), await accept("1")]).toEqual([
    409, 409, 200, 200,
  ]);
  expect(await read("fr")).toEqual(["1", "en", false]);
  expect(
    (await user.client.from("legal_agreements").select().match({ agreement_key, version: "2" })).data,
  ).toEqual([]);

  await admin.client.rpc("switch_agreement", { p_id: next.id, p_enabled: true }).throwOnError();
  expect(await read("zh")).toEqual(["2", "en", true]);
  expect(await accept("1")).toBe(409);
});

test("of two operators who each switch off one of the last two versions, the second is asked first", async () => {
  const agreement_key = randomUUID();
  const versions = await sql<{ id: string }[]>`
    insert into legal_agreements (version, language, effective_date, enabled, agreement_key, title, content)
    select *, ${agreement_key}, 'Terms', 'Text' from (values
      ('1', 'en', date '2020-01-01', true), ('1', 'zh', '2020-01-01', true), ('2', 'en', '2999-01-01', true)) as versions
    returning id`;
  const operators = await Promise.all([createOperator(), createOperator()]);
  const switchOff = (index: number, p_stops_sale = false) =>
    operators[index]?.client.rpc("switch_agreement", {
      p_id: String(versions[index]?.id),
      p_enabled: false,
      p_stops_sale,
    });

  const answers = await Promise.all([switchOff(0), switchOff(1)]);
  expect(answers.flatMap((answer) => answer?.error?.message ?? [])).toEqual(["last_in_force"]);
  const asked = answers.findIndex((answer) => answer?.error);
  expect((await switchOff(asked, true))?.error).toBeNull();
  expect((await switchOff(asked))?.error).toBeNull();
});
