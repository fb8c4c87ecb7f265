/*
 * Checks that a large circle costs its owner no more than a small one. Two owners are made, one
 * with 10 direct members and one with 10,000, and both open the same three screens while their
 * backend requests are counted. The query for the first page of members is then timed for both,
 * without the browser. Each result becomes a figure whose value is held against its limit,
 * `atMost`.
 */
import { sql } from "../local-backend/testing/backend.ts";
import { addDirectMembers } from "../local-backend/testing/features/circles.ts";
import { createUser, type TestUser } from "../local-backend/testing/users.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { requestsOfScreen } from "./tools/requests.ts";
import { compare, timed } from "./tools/timing.ts";

const FEW = 10;
const MANY = 10_000;
const ROUNDS = 100;
const PAGE_SIZE = 20;

const SCREENS = [
  { name: "circle page", path: "/home/profile/circle", shown: "✓ Activated" },
  { name: "profile page", path: "/home/profile", shown: /more for|reached/ },
  { name: "VIP page", path: "/home/vip", shown: /Progress to/ },
];

async function ownerOf(count: number) {
  const owner = await createUser();
  await addDirectMembers(owner, count, "none");
  return owner;
}

/**
 * Gives a repeatable timing for `compare` to run, not a result. With `throwOnError` a failed query
 * rejects, where it would otherwise count as a fast read.
 */
const readFirstPage = ({ client }: TestUser) =>
  timed(() =>
    client
      .from("circle_members")
      .select()
      .eq("circle_level", 1)
      .order("created_at", { ascending: false })
      .limit(PAGE_SIZE)
      .throwOnError(),
  );

export async function measure(): Promise<Figure[]> {
  const [small, large] = await Promise.all([ownerOf(FEW), ownerOf(MANY)]);
  // Renews the planner's statistics after the bulk insert. Without it the timed query could get a
  // plan chosen for nearly empty tables.
  await sql`analyze referral_relationships, user_profiles`;
  await using browser = await launchBrowser();

  const figures: Figure[] = [];
  for (const { name, path, shown } of SCREENS) {
    async function countRequests(user: TestUser) {
      const page = await browser.newPage({ user });
      return (await requestsOfScreen(page, path, page.getByText(shown).first())).length;
    }
    const [few, many] = await Promise.all([countRequests(small), countRequests(large)]);
    figures.push({
      name: `More requests for the ${name} with ${MANY} members than with ${FEW}`,
      value: many - few,
      atMost: 0,
      note: `${many} against ${few}`,
    });
  }

  const [many, few] = await compare(readFirstPage(large), readFirstPage(small), ROUNDS);
  figures.push({
    name: `The first page of a circle of ${MANY}, against one of ${FEW}`,
    value: many / few,
    atMost: 2,
    unit: "×",
    note: `${many.toFixed(2)} ms against ${few.toFixed(2)} ms`,
  });
  return figures;
}
