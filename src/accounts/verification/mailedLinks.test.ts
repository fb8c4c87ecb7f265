import { afterEach, expect, test, vi } from "vitest";
import { sendResetLink } from "../recovery/api";
import { sendEmailCode, signUp } from "../register/api";
import { resendSignupMail } from "./api";

// Before the imports, since the settings are read as they load.
vi.hoisted(() => vi.stubEnv("VITE_WEB_APP_ORIGIN", "https://app.example"));

afterEach(() => vi.unstubAllGlobals());

test.each([
  ["web", "https://beta.example", "https://beta.example", "/auth/callback"],
  ["android", "https://localhost", "https://app.example", "/auth/verified"],
])("the links in mails asked for on %s, at %s, lead to %s", async (platform, origin, site, codePage) => {
  const asked: (string | null)[] = [];
  vi.stubGlobal("window", { Capacitor: { getPlatform: () => platform } });
  vi.stubGlobal("location", { origin });
  vi.stubGlobal("fetch", async (address: string) => {
    asked.push(new URL(address).searchParams.get("redirect_to"));
    return Response.json({});
  });

  const email = "a@example.com";
  await signUp(email, "secret-1", {});
  await resendSignupMail(email);
  await sendEmailCode(email);
  await sendResetLink(email);
  expect(asked).toEqual(
    ["/auth/verified", "/auth/verified", codePage, "/reset-password"].map((path) => site + path),
  );
});
