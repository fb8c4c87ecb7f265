import { randomBytes } from "node:crypto";
import { mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from "node:fs";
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
  let text: string;
  try {
    text = readFileSync(identityFile(dir), "utf8");
  } catch (error) {
    // Not looked for beforehand: another test run may be adding or removing its folder at this moment.
    if (error instanceof Error && "code" in error && error.code === "ENOENT") return null;
    throw error;
  }
  return identitySchema.parse(JSON.parse(text));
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

/** Opens the folder that holds one backend's keys and data, for this process or its owner's alone. */
export function claimDataFolder(dir: string, owner = process.pid) {
  mkdirSync(dir, { recursive: true, mode: 0o700 });
  const identity = readIdentity(dir) ?? newIdentity();
  if (identity.host && identity.host.pid !== owner && isAlive(identity.host)) {
    throw new StartError(`This checkout's backend is already running (process ${identity.host.pid}).`);
  }
  function save(change: Partial<Identity>) {
    // Replaced in one step: neither a kill nor another run's look at it may meet half a file.
    const draft = `${identityFile(dir)}.${process.pid}`;
    writeFileSync(draft, JSON.stringify(Object.assign(identity, change)), { mode: 0o600 });
    renameSync(draft, identityFile(dir));
  }
  save({ host: { pid: owner, startedAt: findProcess(owner)?.startedAt ?? "" } });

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
