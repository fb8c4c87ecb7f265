import { execFile, spawn } from "node:child_process";
import { once } from "node:events";
import { chownSync, existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { promisify } from "node:util";
import { listen } from "../listen.ts";
import { findProcess } from "../processes.ts";
import { StartError } from "../StartError.ts";
import { binariesFolder, clusterHome, databaseUser } from "./installation.ts";

type ClusterFolder = { dir: string; id: string; databasePassword: string };

const SERVER_SETTINGS = {
  listen_addresses: "127.0.0.1",
  unix_socket_directories: "",
  wal_level: "logical",
  max_connections: "200",
  timezone: "UTC",
  lc_messages: "C",
  jit: "off",
};

const THROWAWAY_SETTINGS = {
  fsync: "off",
  full_page_writes: "off",
  // No commit waits for the standby, which does not exist, unless a test asks for that, to cut it off there.
  synchronous_commit: "local",
  synchronous_standby_names: "nobody",
  // For the benchmark that counts statements.
  shared_preload_libraries: "pg_stat_statements",
};

/** Starts the folder's PostgreSQL server, creating its cluster on first use. */
export async function startCluster(folder: ClusterFolder, options: { port?: number; throwaway: boolean }) {
  const home = clusterHome(folder);
  const data = join(home, "data");
  await stopLeftoverServer(data);
  if (!existsSync(data)) await createCluster(home, folder.databasePassword);

  const settings = { ...SERVER_SETTINGS, ...(options.throwaway && THROWAWAY_SETTINGS) };
  for (let preferredPort = options.port; ; preferredPort = undefined) {
    const probe = await listen(preferredPort);
    await probe.close();
    const server = await runServer(data, { ...settings, port: String(probe.port) }, !options.throwaway);
    if (server.status === "ready") {
      const databaseUrl = `postgres://postgres:${folder.databasePassword}@127.0.0.1:${probe.port}/postgres`;
      return { databaseUrl, port: probe.port, stop: server.stop };
    }
    // Another program can take the port between the probe and the start.
    if (!server.log.includes("could not bind"))
      throw new StartError(`PostgreSQL did not start:\n${server.log}`);
  }
}

export async function removeCluster(folder: ClusterFolder) {
  const home = clusterHome(folder);
  await stopLeftoverServer(join(home, "data"));
  rmSync(home, { recursive: true, force: true });
}

async function createCluster(home: string, password: string) {
  const initdb = join(binariesFolder(), "initdb");
  const user = databaseUser();
  const draft = join(home, "draft");
  const passwordFile = join(home, "password");
  rmSync(home, { recursive: true, force: true });
  mkdirSync(home, { recursive: true, mode: 0o700 });
  writeFileSync(passwordFile, password);
  if (user) for (const path of [home, passwordFile]) chownSync(path, user.uid, user.gid);

  const access = ["--username=supabase_admin", "--auth=scram-sha-256", `--pwfile=${passwordFile}`];
  const text = ["--encoding=UTF8", "--locale=C", "--locale-provider=builtin", "--builtin-locale=C.UTF-8"];
  await promisify(execFile)(initdb, [draft, "--no-sync", ...access, ...text], { ...user, cwd: home });
  rmSync(passwordFile);
  // Only a finished cluster gets the real name, so an interrupted first start is simply repeated.
  renameSync(draft, join(home, "data"));
}

async function runServer(data: string, settings: Record<string, string>, detached: boolean) {
  const flags = Object.entries(settings).flatMap(([name, value]) => ["-c", `${name}=${value}`]);
  const child = spawn(join(binariesFolder(), "postgres"), ["-D", data, ...flags], {
    ...databaseUser(),
    cwd: data,
    // Out of Ctrl-C's reach, so that the host can stop its services first and the database last.
    detached,
    stdio: ["ignore", "ignore", "pipe"],
  });
  const exited = once(child, "close");
  const interrupt = () => child.kill("SIGINT");
  process.once("exit", interrupt);

  let log = "";
  const ready = new Promise<true>((resolve) => {
    child.stderr.on("data", function watch(chunk) {
      log += chunk;
      if (!log.includes("ready to accept connections")) return;
      child.stderr.off("data", watch).resume();
      resolve(true);
    });
  });

  async function stop() {
    process.off("exit", interrupt);
    interrupt();
    await exited;
  }
  if ((await Promise.race([ready, exited])) === true) return { status: "ready", stop } as const;
  await stop();
  return { status: "failed", log } as const;
}

/** A host that was killed leaves its server running. */
async function stopLeftoverServer(data: string) {
  const pidFile = join(data, "postmaster.pid");
  if (!existsSync(pidFile)) return;
  const pid = Number.parseInt(readFileSync(pidFile, "utf8"), 10);
  const isServing = () => {
    const found = findProcess(pid);
    return found !== null && (process.platform === "win32" || found.command.includes(data));
  };
  if (isServing()) process.kill(pid, "SIGINT");
  while (isServing()) await sleep(25);
  rmSync(pidFile, { force: true });
}
