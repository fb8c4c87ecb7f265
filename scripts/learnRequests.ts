// Learns from sentences how people ask My AI for things, and fails when a lesson costs another request. With
// --unchecked it only learns, if anything has changed.
import keepLearned from "./learning/keepLearned.ts";

await keepLearned();
// This reads what was learned as it loads.
const lost = process.argv.includes("--unchecked")
  ? []
  : (await import("./learning/understood.ts")).forgotten();
if (lost.length > 0) {
  console.error(`\nNo longer understood:\n  ${lost.join("\n  ")}\n`);
  console.error('Teach more sentences of that kind, or give one up by "~ " before it.');
  process.exitCode = 1;
}
