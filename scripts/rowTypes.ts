// Writes the row types from the migrations. With --check it fails when the committed ones are stale.
import { generateTypescript, sortGeneratorMetadata } from "@supabase/postgrest-typegen/generation";
import { introspect } from "@supabase/postgrest-typegen/introspection";
import { openDatabase } from "../local-backend/database/openDatabase.ts";
import { throwawayFolder } from "../local-backend/testing/throwawayFolder.ts";
import { runCommand } from "./runCommand.ts";
import { writeGenerated } from "./writeGenerated.ts";

async function generate() {
  await using folder = await throwawayFolder();
  const { sql, close } = await openDatabase(folder, { throwaway: true });
  try {
    // The generator expects object ids, which the catalogue queries cast to bigint, as numbers.
    const query = async (text: string) => ({ rows: await sql.unsafe(text).parsers({ 20: Number }) });
    const schema = await introspect({ query }, { includedSchemas: ["public"] });
    const types = await generateTypescript(sortGeneratorMetadata(schema), {
      postgrestVersion: "12",
      detectOneToOneRelationships: true,
    });
    return `// Generated from the migrations by "npm run db:types". Do not edit.\n\n${types}`;
  } finally {
    await close();
  }
}

await runCommand(async () => writeGenerated("supabase/database.types.ts", await generate(), "db:types"));
