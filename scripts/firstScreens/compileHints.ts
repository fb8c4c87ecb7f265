import type { Plugin } from "vite";
import { chunksOf, firstChunks } from "./screens.ts";

/**
 * Has Chromium compile the first screens' code on another thread while it arrives. Otherwise the page's
 * own thread compiles each function at its first call.
 */
export const firstScreenCompileHints: Plugin = {
  name: "first-screen-compile-hints",
  apply: "build",
  generateBundle: {
    // The hint counts only at the very top, where Vite would put each import's list of files.
    order: "post",
    handler(_options, bundle) {
      for (const chunk of firstChunks(chunksOf(Object.values(bundle))))
        chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`;
    },
  },
};
