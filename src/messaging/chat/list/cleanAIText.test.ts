import { expect, test } from "vitest";
import { cleanAIText } from "./cleanAIText";

test.each([
  ["Done.\n```python\nprint(default_api.send(to='a'))\n```", "Done."],
  ["Done.\n```tool_code\nrun()\n```", "Done."],
  ["Done.\n```\ntool_code\nrun()\n```", "Done."],
  ['Done.\n```json\n{"name": "send", "arguments": {"to": "a"}}\n```', "Done."],
  ['Yours:\n```json\n[{"tool": "saw", "price": 9}]\n```', 'Yours:\n[{"tool": "saw", "price": 9}]'],
  ["($$function_code\nsend()\n\nSent it.", "Sent it."],
  ["On it. default_api.send(to='a')", "On it."],
  ["print (send_platform_reply('a'))\n\nThe blueprint(s) stay.", "The blueprint(s) stay."],
  ['Sure { "intent": "a", "params": {"b": 1} } thing', "Sure  thing"],
  ['{"intent": "a"} Hello', "Hello"],
  ["```send_platform_reply()```", "```send_platform_reply()```"],
  [
    "Your letter:\n```\nDear Ann,\n\nthank you.\n```\nShall I shorten it?",
    "Your letter:\nDear Ann,\n\nthank you.\nShall I shorten it?",
  ],
  ["Try this:\n```js\nlet a;\n```\nor ```a = 1```", "Try this:\nlet a;\nor a = 1"],
  ["Fill in the form, print (or copy) it, and sign.", "Fill in the form, print (or copy) it, and sign."],
])("%j reads %j", (reply, shown) => {
  expect(cleanAIText(reply)).toBe(shown);
});
