import { readFileSync } from "node:fs";

/** Whether the process lives and, where the system can tell, still runs that program: ids get reused. */
export function isRunning(pid: number, program: string): boolean {
  try {
    if (process.platform === "linux") return readFileSync(`/proc/${pid}/cmdline`, "utf8").includes(program);
    return process.kill(pid, 0);
  } catch {
    return false;
  }
}
