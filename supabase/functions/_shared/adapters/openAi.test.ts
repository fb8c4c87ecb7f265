import { afterEach, expect, test, vi } from "vitest";
import { openAiAdapters } from "./openAi.ts";

const settings = { LLM_BASE_URL: "https://llm.example/v1/", LLM_MODEL: "small", LLM_API_KEY: "key" };
const prompt = { turns: [{ role: "user" as const, content: "Hi" }] };

afterEach(() => vi.restoreAllMocks());

const event = (content: string | null) =>
  `data: ${JSON.stringify({ choices: [{ delta: { content } }] })}\n\n`;

test("a stream is put together from events that the network cut anywhere", async () => {
  const bytes = new TextEncoder().encode(
    `: ping\n\n${event(null)}${event("你")}${event("好")}data: [DONE]\n\n`,
  );
  const body = new ReadableStream({
    start(controller) {
      for (const byte of bytes) controller.enqueue(Uint8Array.of(byte));
      controller.close();
    },
  });
  const request = vi.spyOn(globalThis, "fetch").mockResolvedValue(new Response(body));

  expect(await Array.fromAsync(openAiAdapters(settings)?.languageModel.stream(prompt) ?? [])).toEqual([
    "你",
    "好",
  ]);
  expect(request.mock.lastCall?.[0]).toBe("https://llm.example/v1/chat/completions");
});

test.each([
  ["stops", ""],
  [
    "names an error",
    'data: {"choices": [{"delta": {"content": ""}, "finish_reason": "error"}]}\n\ndata: [DONE]\n\n',
  ],
])("a stream that %s in the middle is no whole answer", async (_, rest) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(globalThis, "fetch").mockResolvedValue(new Response(event("Take") + event(" no") + rest));
  const pieces = openAiAdapters(settings)?.languageModel.stream(prompt) ?? [];
  await expect(Array.fromAsync(pieces)).rejects.toMatchObject({ code: "UPSTREAM_ERROR" });
});

test("the vendor's error text does not reach the caller", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(globalThis, "fetch").mockResolvedValue(new Response("bad key sk-123", { status: 401 }));
  await expect(openAiAdapters(settings)?.languageModel.complete(prompt)).rejects.toMatchObject({
    code: "UPSTREAM_ERROR",
    message: expect.not.stringContaining("sk-123"),
  });
});

test("whoever hints at suicide where the service keeps that from its model gets the hotlines", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const verdict = { hate: { filtered: false }, self_harm: { severity: "medium", filtered: true } };
  const error = { code: "content_filter", innererror: { content_filter_result: verdict } };
  vi.spyOn(globalThis, "fetch").mockImplementation(async () => Response.json({ error }, { status: 400 }));
  const model = openAiAdapters(settings)?.languageModel;
  const said = { turns: [{ role: "user" as const, content: "Tengo las pastillas aquí" }] };
  expect(await model?.complete(said)).toContain("988");
  expect(await Array.fromAsync(model?.stream(said) ?? [])).toEqual([expect.stringContaining("988")]);
  await expect(model?.complete({ ...said, json: true })).rejects.toMatchObject({ code: "UPSTREAM_ERROR" });
});

test("a past that the model cannot read costs no further answer", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(globalThis, "fetch").mockImplementation(async (_, init) =>
    String(init?.body).includes("A novel")
      ? new Response("maximum context length", { status: 400 })
      : Response.json({ choices: [{ message: { content: "Hello" } }] }),
  );
  const turns = [{ role: "assistant" as const, content: "A novel" }, ...prompt.turns];
  expect(await openAiAdapters(settings)?.languageModel.complete({ turns })).toBe("Hello");
});

test("a model that insists on taking turns with its user reads each text", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const refusal = "Conversation roles must alternate user/assistant/user/assistant/...";
  const request = vi
    .spyOn(globalThis, "fetch")
    .mockResolvedValueOnce(new Response(refusal, { status: 400 }))
    .mockImplementation(async () => Response.json({ choices: [{ message: { content: "{}" } }] }));
  const turns = [
    { role: "system" as const, content: "Be kind." },
    { role: "assistant" as const, content: "Shall we?" },
    { role: "user" as const, content: "A stranger's mail" },
    { role: "user" as const, content: "What does it say?" },
  ];
  const model = openAiAdapters(settings)?.languageModel;
  expect(await model?.complete({ turns, json: true })).toBe("{}");
  expect(await model?.complete({ turns, json: true })).toBe("{}");
  // The second time it is known.
  expect(request).toHaveBeenCalledTimes(3);
  const { messages } = JSON.parse(String(request.mock.lastCall?.[1]?.body));
  expect(messages.map(({ role }: { role: string }) => role).join(" ")).toBe(
    "system user assistant user assistant user",
  );
  expect(messages).toEqual(expect.arrayContaining(turns));
});

test.each([
  ["response_format", "'response_format.type' must be 'json_schema' or 'text'"],
  ["max_tokens", "Invalid max_tokens value, the valid range of max_tokens is [1, 400]"],
])("a service that refuses %s still translates", async (setting, refusal) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(globalThis, "fetch").mockImplementation(async (_, init) =>
    String(init?.body).includes(setting)
      ? new Response(refusal, { status: 400 })
      : Response.json({ choices: [{ message: { content: '{"text": "Fine."}' } }] }),
  );
  const request = { text: "没事。", from: "auto", to: "en" };
  expect(await openAiAdapters(settings)?.translation.translate(request)).toBe("Fine.");
});

test("a model that thinks before it answers still translates a short text", async () => {
  const thoughts = 1500;
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(globalThis, "fetch").mockImplementation(async (_, init) => {
    const isCut = JSON.parse(String(init?.body)).max_tokens < thoughts;
    return Response.json({ choices: [{ message: { content: isCut ? "" : '{"text": "Fine."}' } }] });
  });
  const request = { text: "没事。", from: "auto", to: "en" };
  expect(await openAiAdapters(settings)?.translation.translate(request)).toBe("Fine.");
});

test("a model that hangs fails when the caller's patience ends", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(globalThis, "fetch").mockImplementation(
    (_, init) => new Promise((_, reject) => init?.signal?.addEventListener("abort", reject)),
  );
  await expect(
    openAiAdapters(settings)?.languageModel.complete({ ...prompt, patienceMs: 10 }),
  ).rejects.toMatchObject({ code: "UPSTREAM_ERROR" });
});

test.each([
  ["<think>Wei is not to know.</think>\n\nHello", "Hello"],
  ["Wei is not to know.</think>Hello", "Hello"],
  ["[THINK]Wei?[/THINK]<think>No.</think> Hello", "Hello"],
  ["Write <think> and </think>.", "Write <think> and </think>."],
  ["<3", "<3"],
  ["<think>Wei is not to know, and", undefined],
])("of %j the answer is %j", async (content, answer) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const fetching = vi.spyOn(globalThis, "fetch");
  const model = openAiAdapters(settings)?.languageModel;

  fetching.mockResolvedValueOnce(Response.json({ choices: [{ message: { content } }] }));
  const whole = model?.complete(prompt);
  if (answer) expect(await whole).toBe(answer);
  else await expect(whole).rejects.toMatchObject({ code: "UPSTREAM_ERROR" });

  // A stream is on its way before a closing tag can tell that there was an opening one.
  if (/^Wei/.test(content)) return;
  fetching.mockResolvedValueOnce(new Response(`${[...content].map(event).join("")}data: [DONE]\n\n`));
  expect((await Array.fromAsync(model?.stream(prompt) ?? [])).join("")).toBe(answer ?? "");
});

test.each([
  ['{"text": "The doctor says \\"fine\\"."}', 'The doctor says "fine".'],
  ['Here is the translation:\n```json\n{"text": "Fine."}\n```', "Fine."],
  ["I'm sorry, but I can't help with that.", null],
  ['{"text": null}', null],
  ['{"text": "The doctor says it is not', null],
  ['{"text": "The doctor says "no", not "yes", to that."}', null],
])("a model that writes %j has somebody say %j", async (content, said) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(globalThis, "fetch").mockImplementation(async () =>
    Response.json({ choices: [{ message: { content } }] }),
  );
  const request = { text: "没事。", from: "auto", to: "en" };
  const translated = openAiAdapters(settings)?.translation.translate(request);
  if (said) expect(await translated).toBe(said);
  else await expect(translated).rejects.toMatchObject({ code: "UPSTREAM_ERROR" });
});
