import { randomBytes } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { z } from "zod";
import { removeCluster } from "./database/cluster.ts";
import { findProcess } from "./processes.ts";
import { StartError } from "./StartError.ts";

const identitySchema = z.object({
  id: z.string(),
  jwtSecret: z.string(),
  databasePassword: z.string(),
  // Tried first at the next start: sessions in the browser and stored file addresses depend on them.
  ports: z.object({ app: z.number(), backend: z.number(), database: z.number() }).partial(),
  host: z.object({ pid: z.number(), startedAt: z.string() }).optional(),
});

type Identity = z.infer<typeof identitySchema>;
export type DataFolder = ReturnType<typeof claimDataFolder>;

const identityFile = (dir: string) => join(dir, "identity.json");

function readIdentity(dir: string): Identity | null {
  if (!existsSync(identityFile(dir))) return null;
  return identitySchema.parse(JSON.parse(readFileSync(identityFile(dir), "utf8")));
}

function newIdentity(): Identity {
  const random = (bytes: number) => randomBytes(bytes).toString("hex");
  return { id: random(8), jwtSecret: random(32), databasePassword: random(16), ports: {} };
}

const isAlive = (host: NonNullable<Identity["host"]>) => findProcess(host.pid)?.startedAt === host.startedAt;

/** Whether a host died without giving the folder back. */
export function isAbandoned(dir: string) {
  const host = readIdentity(dir)?.host;
  return host !== undefined && !isAlive(host);
}

/** Opens the folder that holds one backend's keys and data, for this process alone. */
export function claimDataFolder(dir: string) {
  mkdirSync(dir, { recursive: true, mode: 0o700 });
  const identity = readIdentity(dir) ?? newIdentity();
  if (identity.host && identity.host.pid !== process.pid && isAlive(identity.host)) {
    throw new StartError(`This checkout's backend is already running (process ${identity.host.pid}).`);
  }
  function save(change: Partial<Identity>) {
    // Replaced in one step: neither a kill nor another run's look at it may meet half a file.
    const draft = `${identityFile(dir)}.${process.pid}`;
    writeFileSync(draft, JSON.stringify(Object.assign(identity, change)), { mode: 0o600 });
    renameSync(draft, identityFile(dir));
  }
  save({ host: { pid: process.pid, startedAt: findProcess(process.pid)?.startedAt ?? "" } });

  return {
    dir,
    id: identity.id,
    jwtSecret: identity.jwtSecret,
    databasePassword: identity.databasePassword,
    lastPort: (name: keyof Identity["ports"]) => identity.ports[name],
    rememberPort: (name: keyof Identity["ports"], port: number) =>
      save({ ports: { ...identity.ports, [name]: port } }),
    release: () => save({ host: undefined }),
  };
}

export async function removeDataFolder(dir: string) {
  await removeCluster(claimDataFolder(dir));
  rmSync(dir, { recursive: true, force: true });
}
