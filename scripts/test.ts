// Runs every check, also after one has failed, and ends with the totals. `npm test -- wallet` runs only
// the tests of that feature.
import { spawnSync } from "node:child_process";
import { existsSync, mkdirSync, readFileSync, rmSync } from "node:fs";
import { relative } from "node:path";
import { z } from "zod";
import { ensureChromium } from "./checks/chromium.ts";
import { testFilesOf } from "./checks/testFilesOf.ts";
import { runCommand } from "./runCommand.ts";

const REPORTS = ".local/reports";

type Totals = { passed: number; failed: number };
type Report = Totals & { failures?: string[] };
/**
 * A check without a report counts as a single test, passed or failed by its exit status.
 */
type Check = { name: string; command: string; report?: { file: string; schema: z.ZodType<Report> } };

/**
 * The default reporter prints to the terminal while the JSON one writes the file that is read back
 * for the totals and the repeated failures.
 */
const VITEST: Check = {
  name: "unit and backend tests",
  command: `vitest run --reporter=default --reporter=json --outputFile=${REPORTS}/vitest.json`,
  report: {
    file: `${REPORTS}/vitest.json`,
    schema: z
      .object({
        numPassedTests: z.number(),
        numFailedTests: z.number(),
        testResults: z.array(
          z.object({
            name: z.string(),
            message: z.string(),
            assertionResults: z.array(
              z.object({ fullName: z.string(), failureMessages: z.array(z.string()) }),
            ),
          }),
        ),
      })
      .transform(({ numPassedTests, numFailedTests, testResults }) => ({
        passed: numPassedTests,
        failed: numFailedTests,
        failures: testResults.flatMap(({ name, message, assertionResults }) => [
          // What a file that could not be run says.
          ...(message ? [`${relative(".", name)}\n${message}`] : []),
          ...assertionResults.flatMap(({ fullName, failureMessages }) =>
            failureMessages.map((failure) => `${relative(".", name)}: ${fullName}\n${failure}`),
          ),
        ]),
      })),
  },
};

/**
 * The command names no report file, so one has to come from elsewhere, such as the runner's
 * configuration, at exactly this path. Flaky and skipped tests are in neither count.
 */
const PLAYWRIGHT: Check = {
  name: "browser journeys",
  command: "playwright test",
  report: {
    file: `${REPORTS}/playwright.json`,
    schema: z
      .object({ stats: z.object({ expected: z.number(), unexpected: z.number() }) })
      .transform(({ stats }) => ({ passed: stats.expected, failed: stats.unexpected })),
  },
};

const CHECKS: Check[] = [
  { name: "types", command: "npm run -s typecheck" },
  { name: "types on Deno", command: "deno check --no-lock --quiet supabase/functions/main.ts" },
  { name: "lint", command: "npm run -s lint" },
  { name: "dead code", command: "knip" },
  { name: "row types", command: "node scripts/rowTypes.ts --check" },
  { name: "deployment files", command: "node scripts/deployFiles.ts --check" },
  VITEST,
  PLAYWRIGHT,
];

function checksOf(feature: string): Check[] {
  const { tests, journeys } = testFilesOf(feature);
  // A runner without matching files is left out, because with no file arguments it would run its
  // whole suite.
  const limited = (check: Check, files: string[]) =>
    files.length > 0 ? [{ ...check, command: [check.command, ...files].join(" ") }] : [];
  return [...limited(VITEST, tests), ...limited(PLAYWRIGHT, journeys)];
}

/**
 * Blocks until the command ends. The exit status decides whether the check failed, and the report
 * only supplies numbers: status 1 with 40 passed and 0 failed reported gives 40 and 1, and status
 * 1 without a report gives 0 and 1. A command killed by a signal has a null status and so fails
 * too.
 */
function run({ name, command, report }: Check) {
  console.log(`\n▶ ${name}`);
  const startedAt = Date.now();
  const ok = spawnSync(command, { shell: true, stdio: "inherit" }).status === 0;
  const counted =
    report && existsSync(report.file)
      ? report.schema.parse(JSON.parse(readFileSync(report.file, "utf8")))
      : null;
  return {
    name,
    seconds: Math.round((Date.now() - startedAt) / 1000),
    passed: counted?.passed ?? (ok ? 1 : 0),
    // A runner can also fail outside its tests, in a set-up for instance.
    failed: ok ? 0 : Math.max(1, counted?.failed ?? 0),
    failures: counted?.failures ?? [],
  };
}

await runCommand(async () => {
  // Only the first argument counts; without one, every check runs.
  const [feature] = process.argv.slice(2);
  const checks = feature ? checksOf(feature) : CHECKS;
  ensureChromium();
  // A report left from an earlier run would be counted as this one's if a runner stopped before
  // writing its own.
  rmSync(REPORTS, { recursive: true, force: true });
  mkdirSync(REPORTS, { recursive: true });
  // Each run is synchronous, so the checks go one after another in the order of the list, and a
  // failed one does not keep the next from starting.
  const results = checks.map(run);

  // The journeys' long list, which ends with its own failures, stands between these and the end.
  for (const failure of results.flatMap(({ failures }) => failures)) console.log(`\n✗ ${failure}`);
  console.log();
  for (const { name, passed, failed, seconds } of results) {
    // The total is passed plus failed, so 12 passed and 1 failed reads "12 of 13" with a cross.
    console.log(`${failed ? "✗" : "✓"} ${name.padEnd(24)} ${passed} of ${passed + failed} in ${seconds} s`);
  }
  const total = (count: keyof Totals) => results.reduce((sum, result) => sum + result[count], 0);
  console.log(`\n${total("passed")} passed, ${total("failed")} failed`);
  // Sets the status without cutting the process short, so that the calling shell or script sees
  // the failure.
  if (total("failed") > 0) process.exitCode = 1;
});
