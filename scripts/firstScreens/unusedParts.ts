import type { Plugin } from "vite";

/** Passkeys and crypto wallets, which the sign-in library brings along and no screen uses. */
const UNUSED = /\/@supabase\/auth-js\/dist\/module\/lib\/(webauthn|web3\/ethereum)\.js$/;

/** The library's client needs something to construct, so an empty class stands for all that these modules export. */
export const unusedParts: Plugin = {
  name: "unused-parts",
  apply: "build",
  transform: {
    filter: { id: UNUSED },
    handler(code) {
      const names = [...code.matchAll(/^export (?:async )?(?:class|const|function) (\w+)/gm)];
      return `class Unused {}\nexport { ${names.map(([, name]) => `Unused as ${name}`)} };`;
    },
  },
};
