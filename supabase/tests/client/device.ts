import { vi } from "vitest";
import { backend } from "../../../local-backend/testing/backend.ts";

// Imported first by a test of the client's own modules: gives them the test backend, a device store and a screen.
vi.stubEnv("VITE_SUPABASE_URL", backend.url);
vi.stubEnv("VITE_SUPABASE_ANON_KEY", backend.anonKey);

const items: Record<string, string> = Object.create({
  getItem: (key: string) => items[key] ?? null,
  setItem: (key: string, value: string) => Object.assign(items, { [key]: value }),
  removeItem: (key: string) => delete items[key],
});
vi.stubGlobal("localStorage", items);
vi.stubGlobal("screen", { width: 390, height: 844 });
