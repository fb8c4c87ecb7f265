import { fileURLToPath } from "node:url";
import tailwindcss from "@tailwindcss/vite";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";

export default defineConfig({
  plugins: [react(), tailwindcss()],
  resolve: { alias: { "@": fileURLToPath(new URL("src", import.meta.url)) } },
  cacheDir: ".local/vite",
  server: { host: "127.0.0.1", watch: { ignored: ["**/.local/**", "**/test-results/**"] } },
  preview: { host: "127.0.0.1" },
});
