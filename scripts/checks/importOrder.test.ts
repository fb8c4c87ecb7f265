/*
 * Feeds wrongWayImports single imports and counts its findings, covering aliases, relative paths,
 * dynamic and multi-line imports.
 */
import { expect, test } from "vitest";
import { wrongWayImports } from "./importOrder.ts";

// The router may be imported by "import type" alone: an inline "type" within the braces counts as
// wrong, and so does another server module even when only its types are imported.
test.each([
  ["src/wallet/home/Page.tsx", 'import { a } from "@/core/auth/useAuth";', 0],
  ["src/wallet/home/Page.tsx", 'import { a } from "../transfer/api";', 0],
  ["src/core/auth/api.ts", 'import type { A } from "@/wallet/home/api";', 1],
  ["src/core/auth/api.ts", 'import {\n  a,\n} from "../../wallet/home/api";', 1],
  ["src/ui/actions/Button.tsx", 'const page = lazy(() => import("@/app/App"));', 1],
  ["src/utils/format.ts", 'import "@/ui/theme.css";', 1],
  ["src/core/secrets.ts", 'import { a } from "../../local-backend/host.ts";', 1],
  ["src/core/calls.ts", 'import type { a } from "../../supabase/functions/router";', 0],
  ["src/core/calls.ts", 'import { type a } from "../../supabase/functions/router";', 1],
  ["src/core/calls.ts", 'import type { a } from "../../supabase/functions/main";', 1],
  ["supabase/functions/wallet/pay.ts", 'import { a } from "../../../local-backend/stand-ins/mail.ts";', 1],
])("%s with %j has %i wrong-way imports", (file, source, count) => {
  expect(wrongWayImports(file, source)).toHaveLength(count);
});
