/*
 * Checks the imports of the client and the server functions, printing each one that runs the wrong
 * way.
 */
import { globSync, readFileSync } from "node:fs";
import { wrongWayImports } from "./checks/importOrder.ts";

const files = globSync("{src,supabase/functions}/**/*.{ts,tsx}").map((file) => file.replaceAll("\\", "/"));
const findings = files.flatMap((file) => wrongWayImports(file, readFileSync(file, "utf8")));

for (const finding of findings) console.error(finding);
console.log(`Import order: ${files.length} files read, ${findings.length} wrong-way imports.`);
// Reading no files fails too, or a broken pattern would pass unnoticed.
if (findings.length > 0 || files.length === 0) process.exitCode = 1;
