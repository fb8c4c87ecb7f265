import postgres from "postgres";
import type { DataFolder } from "../dataFolder.ts";
import { StartError } from "../StartError.ts";
import { startCluster } from "./cluster.ts";
import { migrate } from "./migrate.ts";

export const connect = (databaseUrl: string, max: number, username = "postgres") =>
  postgres(databaseUrl, { max, username, onnotice() {} });

/** The folder's database, running and migrated. */
export async function openDatabase(folder: DataFolder, { throwaway }: { throwaway: boolean }) {
  const cluster = await startCluster(folder, { port: folder.lastPort("database"), throwaway });
  folder.rememberPort("database", cluster.port);
  const superuser = connect(cluster.databaseUrl, 1, "supabase_admin");
  try {
    await migrate(superuser);
  } catch (error) {
    await cluster.stop();
    if (!(error instanceof postgres.PostgresError && error.code === "28P01")) throw error;
    throw new StartError(
      'The local database is from an earlier version, which had another superuser. "npm run db:reset" rebuilds it; that deletes its data.',
    );
  } finally {
    await superuser.end({ timeout: 1 });
  }

  const sql = connect(cluster.databaseUrl, 24);
  async function close() {
    await sql.end({ timeout: 1 });
    await cluster.stop();
  }
  return { sql, databaseUrl: cluster.databaseUrl, close };
}
