/*
 * Runs the benchmarks named on the command line, or the whole list when none is named, one after
 * another against a single test host. Each one is loaded just before its turn, and `print` sets
 * the figures it gives against their targets. A missed target or a benchmark that throws sets the
 * exit code to 1, yet the rest still run and the host is stopped at the end.
 */
import { availableParallelism, loadavg } from "node:os";
import { startTestHost } from "../local-backend/testing/testHost.ts";
import { ensureChromium } from "../scripts/checks/chromium.ts";
import type { Benchmark, Figure } from "./tools/figure.ts";

/** Loaded only once the backend runs, because the test fixtures read its address as they load. */
const benchmarks: Record<string, () => Promise<Benchmark>> = {
  firstLoad: () => import("./firstLoad.ts"),
  start: () => import("./start.ts"),
  taps: () => import("./taps.ts"),
  sendDelay: () => import("./sendDelay.ts"),
  redraws: () => import("./redraws.ts"),
  videoProgress: () => import("./videoProgress.ts"),
  longMessage: () => import("./longMessage.ts"),
  manyChats: () => import("./manyChats.ts"),
  bigTables: () => import("./bigTables.ts"),
  bigCircle: () => import("./bigCircle.ts"),
  feedbackAlerts: () => import("./feedbackAlerts.ts"),
  manyVotes: () => import("./manyVotes.ts"),
  pageantVotes: () => import("./pageantVotes.ts"),
  bigInbox: () => import("./bigInbox.ts"),
  slowModel: () => import("./slowModel.ts"),
  longAnswer: () => import("./longAnswer.ts"),
  numberMarket: () => import("./numberMarket.ts"),
  liveRoom: () => import("./liveRoom.ts"),
  gatherings: () => import("./gatherings.ts"),
  leaks: () => import("./leaks.ts"),
  openLists: () => import("./openLists.ts"),
  busyChats: () => import("./busyChats.ts"),
  chatFeeds: () => import("./chatFeeds.ts"),
  crowds: () => import("./crowds.ts"),
  restRead: () => import("./restRead.ts"),
  // Late, because its keywords are looked for in every message.
  consoleLists: () => import("./consoleLists.ts"),
  recognition: () => import("./recognition.ts"),
};

function print({ name, value, atMost, unit, note }: Figure) {
  const met = value <= atMost;
  // Sets the code without exiting, so later benchmarks still run. A value of NaN fails the
  // comparison and counts as missed.
  if (!met) process.exitCode = 1;
  // Turning the fixed text back into a number drops needless zeros: 35.00 becomes 35. Without a
  // unit the join leaves a trailing space, which the trim removes.
  const amount = (number: number) => [Number(number.toFixed(2)), unit].join(" ").trim();
  console.log(`${met ? "✓" : "✗"} ${name}`);
  console.log(`  ${amount(value)}, target at most ${amount(atMost)}${note ? ` (${note})` : ""}`);
}

// `npm run bench -- restRead` runs only those named.
const names = process.argv.length > 2 ? process.argv.slice(2) : Object.keys(benchmarks);
/**
 * Names are resolved before the host starts, so a mistyped one stops the run at once.
 */
const chosen = names.map((name) => {
  const load = benchmarks[name];
  if (!load) throw new Error(`There is no benchmark "${name}", only ${Object.keys(benchmarks).join(", ")}.`);
  return { name, load };
});
const broken: string[] = [];

ensureChromium();
const stopHost = await startTestHost({ withApp: true });
try {
  for (const { name, load } of chosen) {
    try {
      // Figures are printed after `measure` has ended, so a benchmark that throws halfway prints
      // none. A failing import lands in the same catch.
      for (const figure of await (await load()).measure()) print(figure);
    } catch (error) {
      broken.push(name);
      console.error(`✗ ${name} broke off:`, error);
    }
  }
  if (broken.length > 0) {
    process.exitCode = 1;
    console.log(`\nBroke off, and measured nothing: ${broken.join(", ")}`);
  }
  console.log(
    `\nLoad over the last five minutes: ${loadavg()[1]?.toFixed(1)} on ${availableParallelism()} cores`,
  );
} finally {
  await stopHost();
}
