import { mkdtempDisposableSync, readFileSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { claimDataFolder } from "./dataFolder.ts";
import { findProcess } from "./processes.ts";

test("a folder is held by its host, but not by a later process with the same id", () => {
  using dir = mkdtempDisposableSync(join(tmpdir(), "zumi-"));
  const { id } = claimDataFolder(dir.path);
  const file = join(dir.path, "identity.json");
  const identity = JSON.parse(readFileSync(file, "utf8"));
  const noteHost = (startedAt?: string) =>
    writeFileSync(file, JSON.stringify({ ...identity, host: { pid: process.ppid, startedAt } }));

  noteHost(findProcess(process.ppid)?.startedAt);
  expect(() => claimDataFolder(dir.path)).toThrow("already running");
  noteHost("before a reboot");
  expect(claimDataFolder(dir.path).id).toBe(id);
});
