import { expect, test } from "vitest";
import { cleanAIText } from "./cleanAIText";

test.each([
  ["Done.\n```js\nrun()\n```", "Done."],
  ["($$function_code\nsend()\n\nSent it.", "Sent it."],
  ["On it. default_api.send(to='a')", "On it."],
  ["print (1)\n\nThe blueprint(s) stay.", "The blueprint(s) stay."],
  ['Sure { "intent": "a", "params": {"b": 1} } thing', "Sure  thing"],
  ['{"intent": "a"} Hello', "Hello"],
  ["```only code```", "```only code```"],
])("%j reads %j", (reply, shown) => {
  expect(cleanAIText(reply)).toBe(shown);
});
