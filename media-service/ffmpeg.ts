import { execFile } from "node:child_process";
import { promisify } from "node:util";

const run = promisify(execFile);

let installed: Promise<string> | undefined;

/** The one on the PATH if it can write H.264, else the one that came with the npm packages. */
async function findInstalled() {
  const encoders = await run("ffmpeg", ["-encoders"]).catch(() => null);
  if (encoders?.stdout.includes("libx264")) return "ffmpeg";
  return (await import("@ffmpeg-installer/ffmpeg")).default.path;
}

async function findProgram(path?: string) {
  installed ??= findInstalled();
  return path || (await installed);
}

/** Which ffmpeg runs, for whoever starts the service. */
export async function describeFfmpeg(path?: string) {
  const program = await findProgram(path);
  const { stdout } = await run(program, ["-version"]);
  return `${/^ffmpeg version \S+/.exec(stdout)}, from ${program}`;
}

export type FfmpegOptions = { program?: string; folder: string; signal: AbortSignal };

/** Runs ffmpeg in `folder` and gives what it printed. It reads strangers' files, so it is told no secret. */
export async function runFfmpeg(args: string[], { program, folder, signal }: FfmpegOptions) {
  const { stdout } = await run(await findProgram(program), ["-nostdin", "-v", "error", ...args], {
    cwd: folder,
    env: { PATH: process.env.PATH },
    signal,
    killSignal: "SIGKILL",
    maxBuffer: 32 * 1024 * 1024,
  });
  return stdout;
}

/** Whether ffmpeg ran and gave up, rather than could not be started or was stopped. */
export const gaveUp = (error: unknown) =>
  error instanceof Error && "code" in error && typeof error.code === "number";
