/*
 * Sends malformed or unauthorised calls to every server function over HTTP and checks that each
 * gets a readable refusal and leaves the database as it was. badCalls derives the calls from a
 * function's own schema, and everythingStored is compared before and after them. The digest spans
 * whole schemas, so the tests need a host that no other test writes to.
 */
import { afterAll, expect, test } from "vitest";
import { z } from "zod";
import { startOwnHost } from "../../../local-backend/testing/ownHost.ts";
import { createStatelessClient } from "../../functions/_shared/clients.ts";
import type { ServerFunction } from "../../functions/_shared/serverFunction.ts";
import { serverFunctions } from "../../functions/router.ts";
import { demoUsers } from "../../seed/core.ts";

const host = await startOwnHost();
afterAll(host.stop);

const { data } = await createStatelessClient(host.url, host.anonKey).auth.signInWithPassword({
  email: demoUsers.alice.email,
  password: host.settings.DEMO_PASSWORD ?? "",
});
const signedIn = { authorization: `Bearer ${data.session?.access_token}` };

/** A digest of every table's rows, apart from the count of calls. */
async function everythingStored() {
  // Runs one query per table inside a single statement. Sorting the rows by their text keeps the
  // digest the same when only their physical order changes.
  const digests = await host.sql`
    select oid::regclass::text,
      query_to_xml(format('select md5(string_agg(t::text, %L order by t::text)) from %s t', '', oid::regclass), true, true, '')
    from pg_class
    where relkind = 'r' and relname <> 'rate_limits'
      and relnamespace::regnamespace::text in ('public', 'private', 'auth', 'storage', 'stand_ins')`.values();
  return Object.fromEntries(digests);
}

/** Each of the function's fields with a value of a type that it cannot have. */
function wrongTypes({ input }: ServerFunction) {
  const schema = z.toJSONSchema(input, { io: "input", unrepresentable: "any" });
  const fields = [schema, ...(schema.anyOf ?? schema.oneOf ?? [])].flatMap((form) =>
    Object.keys(form.properties ?? {}),
  );
  // A list in a list with an empty record: neither a string, number, record nor a flat list of
  // these accepts it.
  return Object.fromEntries(fields.map((field) => [field, [[{}]]]));
}

function badCalls(target: ServerFunction): Record<string, RequestInit> {
  const wrong = wrongTypes(target);
  const post = (body: string, headers: HeadersInit = signedIn) => ({ method: "POST", body, headers });
  // The missing token is tried only where a user is needed, and wrong types only where there are
  // fields, as an empty record could be a valid call.
  return {
    ...(target.needsUser && { "no token": post("{}", {}) }),
    "a forged token": post("{}", { authorization: `${signedIn.authorization.slice(0, -4)}AAAA` }),
    "broken JSON": post('{"a":'),
    "a list for a record": post("[1]"),
    ...(Object.keys(wrong).length > 0 && { "wrong types": post(JSON.stringify(wrong)) }),
  };
}

test.each(serverFunctions)("$name refuses bad calls clearly and changes nothing", async (target) => {
  const before = await everythingStored();
  for (const [fault, init] of Object.entries(badCalls(target))) {
    const reply = await fetch(`${host.url}/functions/v1/${target.name}`, init);
    expect(fault.includes("token") ? [401] : [400, 401, 403], fault).toContain(reply.status);
    // Asks for two words with a space between, so a bare code such as NOT_CONFIGURED would not
    // pass as a message.
    expect(await reply.json(), fault).toMatchObject({ error: { message: expect.stringMatching(/\w \w/) } });
  }
  expect(await everythingStored()).toEqual(before);
});
