import type { Description } from "../description.ts";
import { operation } from "../intents.ts";
import { LOOK } from "../vocabulary.ts";
import { anyOf } from "../words.ts";

// Questions about the user's own account. The client reads the figures, so that they are never stale.

export const query = (handler: string, title: string): Pick<Description, "name" | "answer"> => ({
  name: handler,
  answer: (params) => operation("inline_complete", handler, title, params),
});

export const ASKS = anyOf(
  `${LOOK}|how (much|many|big|large|far|close)`,
  "^(what(ever)?|which|who|how|when|where|is|are|am|was|do|did|have|has|got|any|can)",
  "有没有|是不是|够不够|算不算|了没|怎么样|如何|还是|多[少高大]|什么|哪|[几谁吗]|没有?$",
);
