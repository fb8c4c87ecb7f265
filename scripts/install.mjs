// Makes what a checkout lacks: the dependencies, when they are missing or older than the lock file, and what My AI has
// learned of people's requests. Plain JavaScript, because it runs on whatever Node the machine has, before the project's
// own Node is there.
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { delimiter, resolve } from "node:path";

const stampFile = "node_modules/.installed-from";
const lockDigest = () => createHash("sha256").update(readFileSync("package-lock.json")).digest("hex");

if (!existsSync(stampFile) || readFileSync(stampFile, "utf8") !== lockDigest()) {
  console.log("Installing dependencies…");
  // "npm ci" would delete the project's Node while it may be the one running this script.
  const command = existsSync("node_modules") ? "npm install" : "npm ci";
  const { status } = spawnSync(`${command} --include=dev --no-audit --no-fund --loglevel=error`, {
    shell: true,
    stdio: "inherit",
  });
  if (status !== 0) process.exit(status ?? 1);
  rmSync(stampFile, { force: true });
  writeFileSync(stampFile, lockDigest());
}

const PATH = [resolve("node_modules/.bin"), process.env.PATH].join(delimiter);
const { status } = spawnSync("node scripts/learnRequests.ts --unchecked", {
  shell: true,
  stdio: "inherit",
  env: { ...process.env, PATH },
});
if (status !== 0) process.exit(status ?? 1);
