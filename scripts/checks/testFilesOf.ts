import { globSync } from "node:fs";
import { StartError } from "../../local-backend/StartError.ts";

/** A feature's tests are those below a folder of its name, on whichever side they stand. */
export function testFilesOf(feature: string) {
  const find = (pattern: string) => globSync(pattern).map((file) => file.replaceAll("\\", "/"));
  const tests = find(`{src,supabase,local-backend}/**/${feature}/**/*.test.ts`);
  const journeys = find(`e2e/${feature}/**/*.e2e.ts`);
  if (tests.length + journeys.length === 0) throw new StartError(`No folder "${feature}" holds tests.`);
  return { tests, journeys };
}
