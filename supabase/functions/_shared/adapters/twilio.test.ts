/*
 * Holds the Twilio adapter against Twilio's own package: both send the same message, ours through
 * a spied `fetch` and theirs through a stubbed HTTP client, and the two requests must agree.
 * Further tests check which refusals are explained to the recipient.
 */
import twilio from "twilio";
import { afterEach, expect, test, vi } from "vitest";
import { twilioAdapters } from "./twilio.ts";

const ACCOUNT = `AC${"0".repeat(32)}`;
/**
 * "MG" and 32 hexadecimal digits are what makes the adapter name a messaging service instead of a
 * sending number.
 */
const SERVICE = `MG${"0".repeat(32)}`;
const text = "123456 是验证码 & more";

afterEach(() => vi.restoreAllMocks());

test.each([
  ["a number", "+15005550006", { from: "+15005550006" }],
  ["a messaging service", SERVICE, { messagingServiceSid: SERVICE }],
])("a message from %s is the request that the vendor's package makes", async (_, TWILIO_FROM, sender) => {
  const httpClient = new twilio.RequestClient();
  const theirs = vi.spyOn(httpClient, "axios").mockResolvedValue({ status: 201, data: {}, headers: {} });
  await twilio(ACCOUNT, "token", { httpClient }).messages.create({
    to: "+61412345678",
    body: text,
    ...sender,
  });

  const ours = vi.spyOn(globalThis, "fetch").mockResolvedValue(Response.json({}, { status: 201 }));
  const settings = { TWILIO_ACCOUNT_SID: ACCOUNT, TWILIO_AUTH_TOKEN: "token", TWILIO_FROM };
  // The number lacks its plus here but has it in the package's call, so the adapter must add it.
  await twilioAdapters(settings)?.sms.send({ to: "61412345678", text });

  const sent = new Request(ours.mock.lastCall?.[0] ?? "", ours.mock.lastCall?.[1]);
  const form = Object.fromEntries(new URLSearchParams(await sent.text()));
  // The forms are compared decoded, so the order of fields is free. `toEqual` throws on a
  // difference and otherwise returns undefined, which `?? true` turns into a pass.
  expect(theirs.mock.lastCall?.[0]).toMatchObject({
    url: sent.url,
    method: sent.method.toLowerCase(),
    headers: {
      Authorization: sent.headers.get("authorization"),
      "Content-Type": sent.headers.get("content-type")?.split(";")[0],
    },
    data: expect.toSatisfy(
      (data) => expect(form).toEqual(Object.fromEntries(new URLSearchParams(data))) ?? true,
    ),
  });
});

// 21606 has no reason in the adapter's table, so the general failure comes through unchanged.
test.each([
  [{ code: 21610 }, { code: "unreachable_recipient", message: expect.stringContaining("START") }],
  [{ code: 21614 }, { code: "unreachable_recipient", message: expect.stringContaining("another way") }],
  [{ code: 21606 }, { code: "UPSTREAM_ERROR" }],
])("the refusal %j is explained if it is about the recipient", async (refusal, expected) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(globalThis, "fetch").mockResolvedValue(Response.json(refusal, { status: 400 }));
  const settings = { TWILIO_ACCOUNT_SID: ACCOUNT, TWILIO_AUTH_TOKEN: "token", TWILIO_FROM: SERVICE };
  await expect(twilioAdapters(settings)?.sms.send({ to: "61412345678", text })).rejects.toMatchObject(
    expected,
  );
});
