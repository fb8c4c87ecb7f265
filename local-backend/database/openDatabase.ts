import postgres from "postgres";
import type { DataFolder } from "../dataFolder.ts";
import { startCluster } from "./cluster.ts";
import { migrate } from "./migrate.ts";

export const connect = (databaseUrl: string, max: number) => postgres(databaseUrl, { max, onnotice() {} });

/** The folder's database, running and migrated. */
export async function openDatabase(folder: DataFolder, { throwaway }: { throwaway: boolean }) {
  const cluster = await startCluster(folder, { port: folder.lastPort("database"), throwaway });
  folder.rememberPort("database", cluster.port);
  const sql = connect(cluster.databaseUrl, 24);

  async function close() {
    await sql.end({ timeout: 1 });
    await cluster.stop();
  }
  try {
    await migrate(sql);
  } catch (error) {
    await close();
    throw error;
  }
  return { sql, databaseUrl: cluster.databaseUrl, close };
}
