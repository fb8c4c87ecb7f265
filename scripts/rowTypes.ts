// Writes the row types from the migrations. With --check it fails when the committed ones are stale.
import { readFileSync, writeFileSync } from "node:fs";
import { generateTypescript, sortGeneratorMetadata } from "@supabase/postgrest-typegen/generation";
import { introspect } from "@supabase/postgrest-typegen/introspection";
import { openDatabase } from "../local-backend/database/openDatabase.ts";
import { throwawayFolder } from "../local-backend/testing/throwawayFolder.ts";
import { runCommand } from "./runCommand.ts";

const FILE = "supabase/database.types.ts";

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

await runCommand(async () => {
  const types = await generate();
  if (!process.argv.includes("--check")) return writeFileSync(FILE, types);
  if (readFileSync(FILE, "utf8") === types) return console.log("Row types are up to date.");
  console.error(`${FILE} is stale. Run "npm run db:types".`);
  process.exitCode = 1;
});
