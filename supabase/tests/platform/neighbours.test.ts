import { randomInt } from "node:crypto";
import { expect, test } from "vitest";
import { backend, newHome, sql } from "../../../local-backend/testing/backend.ts";
import { scheduleMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { clientIn, createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { createStatelessClient } from "../../functions/_shared/clients.ts";

type Network = { "x-forwarded-for": string };

const newSchool = (): Network => ({
  "x-forwarded-for": `198.${18 + randomInt(2)}.${randomInt(256)}.${randomInt(256)}`,
});
const visitorIn = (network: Network) => createStatelessClient(backend.url, backend.anonKey, network);
const times = <T>(count: number, action: (n: number) => Promise<T>) =>
  Promise.all(Array.from({ length: count }, (_, n) => action(n)));

async function post(network: Network, user: TestUser, count = 1) {
  const rows = Array.from({ length: count }, () => ({ user_id: user.id, type: "moment", title: "Hello" }));
  return (await clientIn(network, user).from("posts").insert(rows)).error?.message ?? "ok";
}

/** Wrong passwords or guesses of strangers in that network, as many as it has. */
const useUp = (name: string, { "x-forwarded-for": address }: Network, most: number) => sql`
  select private.count_within(private.network_limits(${name}, ${address}, ${most}), '15 minutes', ${most})`;

test("a whole school signs in behind one address, whatever its pupils mistype", async () => {
  const [school, pupil, meeting] = [
    newSchool(),
    await createUser(),
    await scheduleMeeting(await createUser()),
  ];
  const signIn = (password: string = pupil.password) =>
    callFunction(visitorIn(school), "resolve-login-identifier", { identifier: pupil.zumiNumber, password });
  const found = { status: 200, body: { data: { email: pupil.email } } };
  expect(await times(30, () => signIn())).toMatchObject(Array(30).fill(found));

  await useUp("wrong-passwords", school, 100);
  await useUp("meeting-guess", school, 50);
  expect((await signIn()).status).toBe(429);
  await visitorIn(school).auth.signInWithPassword(pupil);
  expect([await signIn("mistyped"), await signIn()]).toMatchObject([{ status: 200 }, found]);

  const join = () => callFunction(clientIn(school, pupil), "activity-session-resolve-by-number", meeting);
  expect((await join()).status).toBe(429);
  await sql`insert into act_invitations values (${meeting.id}, ${pupil.id})`;
  expect((await join()).status).toBe(200);
});

test("however much the newcomers of a network do, the next one can post and write to three strangers", async () => {
  const [school, busy, next] = [newSchool(), await createUser(), await createUser()];
  const strangers = await times(4, () => createUser());
  const reach = ({ id }: TestUser, people: string[]) =>
    sql`select private.count_strangers(${id}, ${people}::uuid[], ${school["x-forwarded-for"]})`.then(
      () => "ok",
      ({ message }) => message,
    );
  const crowd = await sql<{ id: string }[]>`select gen_random_uuid() as id from generate_series(1, 200)`;

  expect(
    await reach(
      busy,
      crowd.map(({ id }) => id),
    ),
  ).toBe("ok");
  const reached = [];
  for (const { id } of strangers) reached.push(await reach(next, [id]));
  expect(reached).toEqual(["ok", "ok", "ok", "too_many_strangers"]);

  expect([await post(school, busy, 10), await post(school, next), await post(school, next)]).toEqual([
    "ok",
    "ok",
    "too_many_newcomers",
  ]);
  await sql`update auth.users set created_at = now() - interval '2 days' where id = ${next.id}`;
  expect(await post(school, next, 9)).toBe("ok");
});

test("a household's second network has its own right, and many networks fill no feed", async () => {
  const [home, users] = [newHome(), await times(6, () => createUser())];
  const stored = [];
  for (const [network, user] of users.entries()) {
    let posts = 0;
    while (posts < 10 && (await post(home(network), user)) === "ok") posts++;
    stored.push(posts);
  }
  expect(stored).toEqual([10, 10, 3, 1, 1, 1]);
});

test("only the limits' own functions turn a network address into what is counted", async () => {
  const counting = await sql<{ name: string; source: string }[]>`
    select proname as name, prosrc as source from pg_proc
    where pronamespace in ('private'::regnamespace, 'public'::regnamespace) and prosrc ~ 'count_(call|within)'`;
  const saysWhose = /private\.(\w+_limits|last_try|tries_at_account|home_of)\((\([^()]*\)|[^()])*\)/g;
  const ownKey = /(\|\||format\(|build_object\()[^;]*(address|network_of)/;
  const strays = counting.filter(({ source }) => ownKey.test(source.replace(saysWhose, "")));
  expect(
    strays.map(({ name }) => name),
    "say whose the limit is: private.caller_limits, network_limits or newcomers_limits",
  ).toEqual([]);
});
