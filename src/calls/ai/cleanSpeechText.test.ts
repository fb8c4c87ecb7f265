/*
 * Checks that Markdown, addresses, emoji and stray symbols go, while the asterisks of a
 * multiplication, decimals and a minus sign stay.
 */
import { expect, test } from "vitest";
import { cleanSpeechText } from "./cleanSpeechText";

test.each([
  ["## Plan\n1. **Pack** a _bag_\n> - run `npm`", "Plan Pack a bag run npm"],
  ["See [the map](https://a.example/x) or HTTP://b.example/y now", "See the map or now"],
  ["Done ❤️🎉\n```js\nlet a;\n```\n<ok>", "Done ok"],
  ["2*3*4 is *not* 234", "2*3*4 is not 234"],
  ["3.5 is -2 away from 5.5", "3.5 is -2 away from 5.5"],
])("%j is spoken as %j", (written, spoken) => {
  expect(cleanSpeechText(written)).toBe(spoken);
});
