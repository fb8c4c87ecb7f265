import { startTestHost } from "../local-backend/testing/testHost.ts";
import type { Benchmark } from "./figure.ts";

/** Loaded only once the backend runs, because the test fixtures read its address as they load. */
const benchmarks: Record<string, () => Promise<Benchmark>> = {
  restRead: () => import("./restRead.ts"),
};

// `npm run bench -- restRead` runs only those named.
const names = process.argv.length > 2 ? process.argv.slice(2) : Object.keys(benchmarks);

const stopHost = await startTestHost({ withApp: false });
try {
  for (const benchmark of names) {
    const load = benchmarks[benchmark];
    if (!load)
      throw new Error(`There is no benchmark "${benchmark}", only ${Object.keys(benchmarks).join(", ")}.`);
    for (const { name, value, atMost, unit, note } of await (await load()).measure()) {
      const met = value <= atMost;
      if (!met) process.exitCode = 1;
      console.log(`${met ? "✓" : "✗"} ${name}`);
      console.log(
        `  ${value.toFixed(2)} ${unit}, target at most ${atMost} ${unit}${note ? ` (${note})` : ""}`,
      );
    }
  }
} finally {
  await stopHost();
}
