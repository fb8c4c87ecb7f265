import { expect, test } from "vitest";
import { formatFileSize } from "./formatFileSize";

test.each([
  [1023, "1023 B"],
  [1024, "1.0 KB"],
  [1_048_575, "1024.0 KB"],
  [1_048_576, "1.00 MB"],
])("%i bytes read as %s", (bytes, text) => {
  expect(formatFileSize(bytes)).toBe(text);
});
