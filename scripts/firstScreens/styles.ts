import { readFileSync } from "node:fs";
import { dirname, extname } from "node:path";
import { compile, optimize } from "@tailwindcss/node";
import { Scanner } from "@tailwindcss/oxide";
import type { Plugin, Rolldown } from "vite";
import { chunksOf, firstChunks, inProject } from "./screens.ts";

const THEME = inProject("src/ui/theme.css");

const ownModules = (chunk: Rolldown.OutputChunk) =>
  chunk.moduleIds.filter((id) => id.startsWith(inProject("src/")) && /\.tsx?$/.test(id));

/** The theme, with only the classes that these modules name. */
async function stylesOf(modules: string[]) {
  const sources = modules.map((id) => ({
    content: readFileSync(id, "utf8"),
    extension: extname(id).slice(1),
  }));
  const theme = await compile(readFileSync(THEME, "utf8"), { base: dirname(THEME), onDependency() {} });
  return optimize(theme.build(new Scanner({}).scanFiles(sources)), { minify: true }).code;
}

/**
 * Gives the page a style sheet with only the first screens' classes. Any other code that draws waits
 * for the whole sheet, which repeats those classes, so that the order of the rules stays Tailwind's.
 */
export const firstScreenStyles: Plugin = {
  name: "first-screen-styles",
  apply: "build",
  // Before Vite writes the page's links and each import's list of files.
  async generateBundle(_options, bundle) {
    const chunks = chunksOf(Object.values(bundle));
    const first = firstChunks(chunks);
    const pageSheets = chunks.find((chunk) => chunk.isEntry)?.viteMetadata?.importedCss;
    const [wholeSheet] = pageSheets ?? [];
    if (!wholeSheet || pageSheets?.size !== 1) throw new Error("The entry should have one style sheet.");

    const source = await stylesOf([...first].flatMap(ownModules));
    pageSheets.delete(wholeSheet);
    pageSheets.add(this.getFileName(this.emitFile({ type: "asset", name: "first.css", source })));

    for (const chunk of chunks) {
      const draws = ownModules(chunk).length > 0 && chunk.code.includes("className");
      if (draws && !first.has(chunk)) chunk.viteMetadata?.importedCss.add(wholeSheet);
    }
  },
};
