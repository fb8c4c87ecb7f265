import { execFileSync } from "node:child_process";
import { mkdtempDisposableSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";

/** In a process of its own, since the test runner loads modules in another way. */
const EDITING = `
  import { writeFileSync } from "node:fs";
  import { setTimeout } from "node:timers/promises";
  import { followSources } from "${join(import.meta.dirname, "followSources.ts")}";

  const sources = await followSources("./entry.mts", ["./kept.mts"]);
  const { word, kept } = sources.current();
  const words = [word];
  for (const edit of ["const word: string = 'two'", "const word ="]) {
    writeFileSync("word.mts", "export " + edit);
    for (let tries = 0; sources.current().word === words.at(-1) && tries < 20; tries++) await setTimeout(50);
    words.push(sources.current().word);
  }
  console.log(JSON.stringify({ words, keptOne: sources.current().kept === kept }));
  sources.stop();
`;

test("an edited module is loaded with all that it imports, and a broken one leaves the last in use", () => {
  using folder = mkdtempDisposableSync(join(tmpdir(), "sources-"));
  const write = (name: string, source: string) => writeFileSync(join(folder.path, name), source);
  write("entry.mts", 'export { word } from "./word.mts"; export { kept } from "./kept.mts";');
  write("word.mts", "export const word = 'one'");
  write("kept.mts", "export const kept = {}");
  write("edit.mts", EDITING);

  const said = execFileSync(process.execPath, ["edit.mts"], { cwd: folder.path, stdio: "pipe" });
  expect(JSON.parse(String(said))).toEqual({ words: ["one", "two", "two"], keptOne: true });
});
