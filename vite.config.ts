import { fileURLToPath } from "node:url";
import tailwindcss from "@tailwindcss/vite";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { childSafetyPage } from "./scripts/bundling/childSafetyPage.ts";
import { ownPagesOpenFiles } from "./scripts/development/ownPagesOpenFiles.ts";
import { firstScreenChunks } from "./scripts/firstScreens/chunking.ts";
import { firstScreenCompileHints } from "./scripts/firstScreens/compileHints.ts";
import { firstScreenPreloads } from "./scripts/firstScreens/preloads.ts";
import { firstScreenStyles } from "./scripts/firstScreens/styles.ts";
import { unusedParts } from "./scripts/firstScreens/unusedParts.ts";

export default defineConfig({
  plugins: [
    react(),
    tailwindcss(),
    unusedParts,
    firstScreenChunks,
    firstScreenStyles,
    firstScreenPreloads,
    firstScreenCompileHints,
    childSafetyPage(),
    ownPagesOpenFiles,
  ],
  resolve: { alias: { "@": fileURLToPath(new URL("src", import.meta.url)) } },
  cacheDir: ".local/vite",
  server: {
    host: "127.0.0.1",
    // By default any page on localhost may read the whole checkout, and .local/ holds the backend's keys.
    cors: false,
    fs: {
      allow: [
        "index.html",
        "gallery.html",
        "src",
        "supabase/functions/_shared/catalogues",
        "node_modules",
        ".local/vite",
      ],
    },
    watch: { ignored: ["**/.local/**", "**/test-results/**"] },
  },
  preview: { host: "127.0.0.1" },
  build: {
    // The call library is one file of 1,563 kB that cannot be split, and is fetched with the first call.
    // What a visitor waits for has budgets of its own, in e2e/app/budgets.e2e.ts.
    chunkSizeWarningLimit: 1600,
  },
});
