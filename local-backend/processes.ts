import { execFileSync } from "node:child_process";
import { readFileSync } from "node:fs";

type RunningProcess = { startedAt: string; command: string };

/**
 * What runs under an id, if anything. Ids get reused, so one that was noted earlier proves nothing by
 * itself. Windows tells neither the start nor the command.
 */
export function findProcess(pid: number): RunningProcess | null {
  try {
    if (process.platform === "linux") return fromProcFolder(pid);
    process.kill(pid, 0);
    if (process.platform === "win32") return { startedAt: "", command: "" };
    const ps = (column: string) =>
      execFileSync("ps", ["-ww", "-o", `${column}=`, "-p", String(pid)], {
        encoding: "utf8",
        env: { TZ: "UTC" },
      });
    return { startedAt: ps("lstart"), command: ps("command") };
  } catch {
    return null;
  }
}

function fromProcFolder(pid: number) {
  const read = (path: string) => readFileSync(`/proc/${path}`, "utf8");
  const command = read(`${pid}/cmdline`);
  // The fields after the program's name; the twentieth counts clock ticks from the boot.
  const ticks = read(`${pid}/stat`).split(") ").at(-1)?.split(" ")[19];
  // A process that has ended but was not collected yet has no command.
  return command ? { startedAt: `${read("sys/kernel/random/boot_id").trim()}+${ticks}`, command } : null;
}
