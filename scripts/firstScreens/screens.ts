import { join } from "node:path";
import { build, normalizePath, type Rolldown } from "vite";

const root = join(import.meta.dirname, "../..");

export const inProject = (path: string) => normalizePath(join(root, path));

/** What the addresses of src/app/routes/firstScreens.ts draw. */
export const SCREENS = {
  app: inProject("src/app/main.tsx"),
  login: inProject("src/accounts/login/LoginPage.tsx"),
  home: inProject("src/assistant/home/HomePage.tsx"),
  messages: inProject("src/messaging/list/MessagesPage.tsx"),
  mobile: inProject("src/app/shell/mobile/MobileHomeLayout.tsx"),
  desktop: inProject("src/app/shell/desktop/DesktopLayout.tsx"),
};

export const chunksOf = (files: (Rolldown.OutputChunk | Rolldown.OutputAsset)[]) =>
  files.filter((file) => file.type === "chunk");

/** The chunk of a module, and all that must load before it runs. */
export function chunksFor(module: string, chunks: Rolldown.OutputChunk[]): Rolldown.OutputChunk[] {
  const needed = new Set(
    chunks.filter(({ facadeModuleId, moduleIds }) => facadeModuleId === module || moduleIds.includes(module)),
  );
  if (needed.size === 0) throw new Error(`The build does not hold ${module}.`);
  for (const { imports } of needed)
    for (const chunk of chunks) if (imports.includes(chunk.fileName)) needed.add(chunk);
  return [...needed];
}

/** The chunks that any first screen waits for. */
export const firstChunks = (chunks: Rolldown.OutputChunk[]) =>
  new Set(Object.values(SCREENS).flatMap((module) => chunksFor(module, chunks)));

/**
 * The first screens that need each module, from a trial build of them alone. The import graph cannot
 * tell: by it, whoever takes one icon needs them all.
 */
export async function screensByModule(): Promise<Map<string, string[]>> {
  const result = await build({
    root,
    configFile: false,
    logLevel: "error",
    resolve: { alias: { "@": inProject("src") } },
    plugins: [{ name: "first-screens-alone", resolveDynamicImport: () => false }],
    build: {
      write: false,
      minify: false,
      rolldownOptions: { input: SCREENS, preserveEntrySignatures: "strict" },
    },
  });
  if (!("output" in result)) throw new Error("The trial build gave no bundle.");

  const screens = new Map<string, string[]>();
  for (const [screen, module] of Object.entries(SCREENS)) {
    for (const id of chunksFor(module, chunksOf(result.output)).flatMap((chunk) => chunk.moduleIds))
      screens.set(id, [...(screens.get(id) ?? []), screen]);
  }
  return screens;
}
