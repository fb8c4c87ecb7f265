/*
 * Splits the tests into a unit and a backend project, which both inherit the alias and cache
 * folder through `extends: true`.
 */
import { fileURLToPath } from "node:url";
import { defineConfig } from "vitest/config";

const keepLearned = "scripts/learning/keepLearned.ts";
/**
 * Shares no folder with the unit globs, so no test runs twice: `supabase/tests/a.test.ts` matches
 * here, `supabase/functions/a.test.ts` only there.
 */
const backendTests = ["local-backend/**/*.test.ts", "supabase/tests/**/*.test.ts"];

/**
 * Backend polls give up after 10 s, well inside the 30 s test limit, so one failing poll reports
 * its own assertion instead of a bare timeout.
 */
export default defineConfig({
  resolve: { alias: { "@": fileURLToPath(new URL("src", import.meta.url)) } },
  cacheDir: ".local/vitest",
  test: {
    projects: [
      {
        extends: true,
        test: {
          name: "unit",
          include: ["{bench,src,scripts,supabase/functions}/**/*.test.ts"],
          globalSetup: keepLearned,
          // Modules that import the backend client can load; nothing answers at this address.
          env: { VITE_SUPABASE_URL: "http://127.0.0.1:9", VITE_SUPABASE_ANON_KEY: "unit-tests" },
        },
      },
      {
        extends: true,
        test: {
          name: "backend",
          include: backendTests,
          globalSetup: [keepLearned, "local-backend/testing/vitestSetup.ts"],
          testTimeout: 30_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 10_000 } },
        },
      },
    ],
  },
});
