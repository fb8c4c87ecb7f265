import { fileURLToPath } from "node:url";
import tailwindcss from "@tailwindcss/vite";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";

export default defineConfig({
  plugins: [react(), tailwindcss()],
  resolve: { alias: { "@": fileURLToPath(new URL("src", import.meta.url)) } },
  cacheDir: ".local/vite",
  server: {
    host: "127.0.0.1",
    // By default any page on localhost may read the whole checkout, and .local/ holds the backend's keys.
    cors: false,
    fs: { allow: ["index.html", "gallery.html", "src", "node_modules", ".local/vite"] },
    watch: { ignored: ["**/.local/**", "**/test-results/**"] },
  },
  preview: { host: "127.0.0.1" },
  build: {
    // The call library is one file of 1,563 kB that cannot be split, and is fetched with the first call.
    // What a visitor waits for has budgets of its own, in e2e/app/budgets.e2e.ts.
    chunkSizeWarningLimit: 1600,
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            // What every page needs compresses better as one file.
            { name: "app", tags: ["$initial"], priority: 1 },
            // A much-used icon would otherwise be a request of its own, at three times its size.
            { name: "icons", test: /lucide-react/, minShareCount: 4 },
          ],
        },
      },
    },
  },
});
