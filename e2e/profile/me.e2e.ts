import { expect, type Page } from "@playwright/test";
import type { Session } from "@supabase/supabase-js";
import { sql, visitorClient } from "../../local-backend/testing/backend.ts";
import { grantAdminRole } from "../../local-backend/testing/features/admins.ts";
import {
  balanceOf,
  createUserWithQuon,
  sendQuon,
  signContract,
} from "../../local-backend/testing/features/money.ts";
import { signInByCode } from "../../local-backend/testing/features/recovery.ts";
import { callFunction } from "../../local-backend/testing/functions.ts";
import { createUser, newAddress } from "../../local-backend/testing/users.ts";
import { MYAI_CONTRACT_TEXT } from "../../supabase/functions/_shared/catalogues/executionContract.ts";
import { digest } from "../../supabase/functions/_shared/digest.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

const link = (page: Page, name: string | RegExp) => page.getByRole("main").getByRole("link", { name });

test("a name, theme, cadence and language outlast a reload, and the balance needs none", async ({ open }) => {
  const [user, payer] = await Promise.all([createUser(), createUserWithQuon(20)]);
  const page = await open("/home/profile", { user });
  await press(page, user.displayName);
  await page.getByLabel("Display name").fill(" Robin ");
  await page.keyboard.press("Enter");
  await expect(link(page, "My Wallet")).toContainText("0");
  await sendQuon("direct", payer, user, 7);
  await expect(link(page, "My Wallet")).toContainText("7");

  await press(page, "Settings");
  await expect(button(page, "My Wallet Quon 7.00")).toBeVisible();
  // From another device.
  await user.client
    .from("user_profiles")
    .update({ display_name: "Robin R." })
    .eq("user_id", user.id)
    .throwOnError();
  await page.goBack();
  await expect(button(page, "Robin R.")).toBeVisible();
  await press(page, "Settings");
  const otherWindow = await page.context().newPage();
  await otherWindow.goto("/home/settings");
  await otherWindow.getByRole("switch", { name: "Dark Mode" }).click();
  await expect(page.getByRole("switch", { name: "Dark Mode" })).not.toBeChecked();
  await otherWindow.close();
  await link(page, "Publish Reports").click();
  await press(page, /^Low frequency/);
  await expect(page.getByText("Saved")).toBeVisible();
  await page.goBack();
  await press(page, /^System Language/);
  await page.getByPlaceholder("Search languages…").fill("simpl");
  await press(page, /中文/);
  await expect(page.getByText("✅ 系统语言已更新")).toBeVisible();

  await page.goto("/home/settings/publish-reports");
  await expect(button(page, /^低频/)).toHaveAttribute("aria-current", "true");
  await expect(page.locator("html")).toHaveClass(/light-theme/);
  await page.goto("/home/profile");
  await expect(button(page, "Robin R.")).toBeVisible();
  await link(page, "我的钱包").click();
  await expect(page).toHaveURL("/home/wallet");
});

test("a name that was not stored is back in its field, and a switch at its old value", async ({ open }) => {
  const user = await createUser({ language: "en" });
  const page = await open("/home/profile", { user });
  const refuse = () =>
    page.route("**/rest/v1/user_profiles?*", (route) =>
      route.request().method() === "PATCH" ? route.abort() : route.continue(),
    );
  await refuse();
  await press(page, user.displayName);
  await page.getByLabel("Display name").fill("Not lost");
  await page.keyboard.press("Enter");
  await expect(page.getByText("Your name was not saved")).toBeVisible();
  await expect(page.getByLabel("Display name")).toHaveValue("Not lost");
  await page.unrouteAll();
  await page.getByLabel("Display name").press("Enter");
  await expect(button(page, "Not lost")).toBeVisible();

  await refuse();
  await page.goto("/home/settings");
  const alwaysShown = page.getByRole("switch", { name: "Always Show Nav" });
  await alwaysShown.click();
  await expect(page.getByText("This setting was not changed")).toBeVisible();
  await expect(alwaysShown).not.toBeChecked();
});

test("whoever wants the navigation bar always finds it on the screens that take its room", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open("/home/mall/any", { user });
  const bar = page.getByRole("navigation", { name: "Main navigation" });
  await expect(page.getByText("Product not found")).toBeVisible();
  await expect(bar).toBeHidden();

  await page.goto("/home/settings");
  await page.getByRole("switch", { name: "Always Show Nav" }).click();
  await expect
    .poll(() => sql`select nav_always_visible from user_profiles where user_id = ${user.id}`)
    .toEqual([{ nav_always_visible: true }]);
  await page.goto("/home/mall/any");
  await expect(bar).toBeVisible();
});

test("a one-tap sign-up's address stands as verified once a mailed code was used", async ({ open }) => {
  const email = newAddress();
  const { auth } = visitorClient();
  const oneTap = { email, password: "secret-1", options: { data: { signup_method: "biometric" } } };
  const signedUp = (await auth.signUp(oneTap)).data.session;
  const markIn = async (session: Session | null) => {
    const page = await open("/home/profile", { user: session ? { session } : undefined });
    await press(page, "Account & Verification");
    return page.getByRole("link", { name: email });
  };
  await expect(await markIn(signedUp)).toContainText("Linked");

  const proved = await signInByCode(email);
  await expect(await markIn((await proved.auth.getSession()).data.session)).toContainText("Verified");
});

test("an account whose password was never chosen is warned before biometrics are turned off", async ({
  open,
}) => {
  const user = await createUser();
  await user.client.auth.updateUser({ data: { password_set_by_user: false } });
  const session = (await user.client.auth.refreshSession()).data.session ?? user.session;
  const page = await open("/home/settings", {
    user: { session },
    stored: {
      "zumi-webauthn-enabled": "true",
      "zumi-webauthn-cred": JSON.stringify([{ credentialId: "a", userEmail: user.email, userId: user.id }]),
    },
  });
  const biometric = page.getByRole("switch", { name: "Biometric Login" });

  await biometric.click();
  await answer(page, "Cancel");
  await expect(biometric).toBeChecked();
  await biometric.click();
  await answer(page, "Turn off");
  await expect(biometric).not.toBeChecked();
});

test("a secondary password is not changed with a wrong one, and opens the console", async ({ open }) => {
  const user = await createUser();
  await grantAdminRole(user);
  const page = await open("/home/profile", { user });
  async function save(password: string) {
    await page.getByPlaceholder("新密码（至少 6 位）").fill(password);
    await page.getByPlaceholder("确认新密码").fill(password);
    await press(page, "保存");
  }

  await press(page, /Secondary Password.*Not Set$/);
  await save("first!");
  await press(page, /Secondary Password.*payments Set$/);
  await page.getByPlaceholder("当前密码").fill("a guess");
  await save("second");
  await expect(page.getByText("当前密码错误")).toBeVisible();
  await press(page, "取消");

  await press(page, /^Platform Admin · Super Admin/);
  await page.getByPlaceholder("输入密码").fill("first!");
  await press(page, "确认");
  await expect(page).toHaveURL(/\/home\/admin\/platform/);
});

test("stopping My AI returns its money and shows the guide, whose steps bring it back", async ({ open }) => {
  const user = await createUserWithQuon(50);
  const topUp = () => callFunction(user.client, "myai-transfer-to-ai", { amount: 12 });
  await signContract(user);
  await topUp();
  const page = await open("/home/profile", { user });

  await press(page, /^Stop My AI/);
  await press(page, "I understand, disable");
  await expect(page.getByText("Disabled. 12 Quon returned to main wallet.")).toBeVisible();
  await expect(link(page, "My Wallet")).toContainText("50");
  await press(page, /^My AI disabled/);
  await expect(page.getByRole("link", { name: "Go to AI Wallet" })).toHaveAttribute(
    "href",
    "/home/wallet/myai",
  );
  await press(page, "Later");

  const [{ version }] = await sql<
    [{ version: string }]
  >`select version from ai_contracts where user_id = ${user.id}`;
  await callFunction(user.client, "myai-sign-contract", {
    version,
    payload_hash: await digest(MYAI_CONTRACT_TEXT),
  });
  await topUp();
  await expect(button(page, /^Stop My AI/)).toBeVisible();
  expect(await balanceOf(user, "ai")).toBe(12);
});
