// Installs the dependencies when they are missing or older than the lock file. Plain JavaScript,
// because it runs on whatever Node the machine has, before the project's own Node is there.
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, readFileSync, rmSync, writeFileSync } from "node:fs";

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
