import { expect, test, vi } from "vitest";
import { failureFromReply, resultFromPayload } from "./apiResult";
import { callApi } from "./callApi";
import { explainFailure } from "./explainFailure";

vi.spyOn(console, "error").mockImplementation(() => {});

test.each([
  [{ id: 1 }, { data: { id: 1 }, meta: null, error: null }],
  [[1, 2], { data: [1, 2], meta: null, error: null }],
  ["pong", { data: "pong", meta: null, error: null }],
  [
    { data: 0, error: null },
    { data: 0, meta: null, error: null },
  ],
  [{ meta: { page: 2 } }, { data: null, meta: { page: 2 }, error: null }],
  [
    { data: 1, error: { code: "LIMIT", message: "No" } },
    { data: null, error: { code: "LIMIT", message: "No" } },
  ],
  [{ error: "broken" }, { data: null, error: { code: "INTERNAL_ERROR", message: "Unknown error" } }],
])("a successful reply %j", (payload, expected) => {
  expect(resultFromPayload(payload)).toMatchObject(expected);
});

test.each([
  [422, '{"error":"bad"}', "VALIDATION_ERROR", "bad"],
  [422, '{"error":"bad","message":"Too long"}', "VALIDATION_ERROR", "Too long"],
  [500, '{"error":{"code":"KYC_REQUIRED"}}', "KYC_REQUIRED", "Unknown error"],
  [423, "locked", "FORBIDDEN", "FORBIDDEN"],
  [402, "", "INTERNAL_ERROR", "INTERNAL_ERROR"],
])("a refusal %i %s", async (status, body, code, message) => {
  const result = await failureFromReply("any", new Response(body, { status }));
  expect(result.error).toMatchObject({ code, message });
});

test.each([
  [429, "<html>Too Many Requests</html>", "Too many requests. Please"],
  [403, "<html>Blocked</html>", "not allowed"],
])("a gateway's own reply %i %s is put in words", async (status, page, words) => {
  const { error } = await failureFromReply("any", new Response(page, { status }), new Error("transport"));
  expect(explainFailure(error)).toContain(words);
});

test("without a session only an anonymous call is sent, and no reply is a network error", async () => {
  const body = { text: "Hello", from_lang: "en", to_lang: "zh" };
  expect((await callApi("translate", body)).error?.code).toBe("UNAUTHORIZED");
  expect((await callApi("translate", body, { allowAnonymous: true })).error?.code).toBe("NETWORK_ERROR");
});

test("a call that no server function takes does not compile", async () => {
  // @ts-expect-error
  await callApi("translat", {});
  // @ts-expect-error
  await callApi("translate", { text: "Hello", from_lang: "en" });
  // @ts-expect-error
  await callApi("translate", { text: "Hello", from_lang: "en", to_lang: "zh", language: "zh" });
});
