import { once } from "node:events";
import { text } from "node:stream/consumers";
import { SMTPServer, type SMTPServerOptions } from "smtp-server";
import { expect, onTestFinished, test, vi } from "vitest";
import { z } from "zod";
import { smtpAdapters } from "./smtp.ts";

/** The test server's certificate is self-signed. */
const TRUSTING = "?tls.rejectUnauthorized=false";
const mail = { to: "ana@example.com", subject: "Your code\r\nBcc: eve@example.com", text: "It is 123456." };

async function startServer(options: SMTPServerOptions) {
  const received: { to: string[]; source: string }[] = [];
  const server = new SMTPServer({
    onAuth: ({ username, password }, _, done) =>
      password === "p@ss" ? done(null, { user: username }) : done(new Error("Wrong password")),
    async onData(stream, { envelope }, done) {
      received.push({ to: envelope.rcptTo.map(({ address }) => address), source: await text(stream) });
      done();
    },
    ...options,
  }).on("error", () => {});
  await once(server.listen(0, "127.0.0.1"), "listening");
  onTestFinished(() => server.close());
  return { received, port: z.object({ port: z.number() }).parse(server.server.address()).port };
}

const send = (SMTP_URL: string) =>
  smtpAdapters({ SMTP_URL, MAIL_FROM: "Zumi Chat <hello@zumi.example>" })?.mail.send(mail);

test("a mail goes to its one recipient, encrypted and signed in", async () => {
  const { port, received } = await startServer({ secure: true });
  await send(`smtps://zumi:p%40ss@127.0.0.1:${port}${TRUSTING}`);

  expect(received).toEqual([{ to: [mail.to], source: expect.stringContaining(mail.text) }]);
  expect(received[0]?.source).toMatch(/^From: Zumi Chat <hello@zumi.example>/m);
  expect(received[0]?.source).not.toMatch(/^Bcc:/m);
});

test.each<[string, SMTPServerOptions, string]>([
  ["a wrong password", { secure: true }, `smtps://zumi:guess@host${TRUSTING}`],
  ["an untrusted certificate", { secure: true }, "smtps://zumi:p%40ss@host"],
  ["no encryption", { disabledCommands: ["STARTTLS"], allowInsecureAuth: true }, "smtp://zumi:p%40ss@host"],
])("with %s nothing is sent, and the caller is told", async (_, options, url) => {
  using _quiet = vi.spyOn(console, "error").mockImplementation(() => {});
  const { port, received } = await startServer(options);

  await expect(send(url.replace("host", `127.0.0.1:${port}`))).rejects.toMatchObject({
    code: "UPSTREAM_ERROR",
  });
  expect(received).toEqual([]);
});

test.each([
  [550, "5.1.1 No such user", "unreachable_recipient"],
  [550, "5.1.8 Sender address rejected: Domain not found", "UPSTREAM_ERROR"],
  [554, "5.7.1 Relay access denied", "UPSTREAM_ERROR"],
  [450, "4.2.0 Greylisted, try again later", "UPSTREAM_ERROR"],
])("a recipient refused with %i %s is told as %s", async (responseCode, reason, code) => {
  using _quiet = vi.spyOn(console, "error").mockImplementation(() => {});
  const onRcptTo: SMTPServerOptions["onRcptTo"] = (_address, _session, done) =>
    done(Object.assign(new Error(reason), { responseCode }));
  const { port } = await startServer({ secure: true, onRcptTo });
  await expect(send(`smtps://zumi:p%40ss@127.0.0.1:${port}${TRUSTING}`)).rejects.toMatchObject({ code });
});
