import { expect, test } from "vitest";
import { switchLanguage } from "../language/currentLanguage";
import { explainFailure } from "./explainFailure";
import { BackendError } from "./outcome";

const words = { sold_out: { en: "Sold out", zh: "已售罄" } };
const offline = ["No connection", "网络连接失败"] as const;

test.each<[unknown, string, string]>([
  [{ code: "P0001", message: "sold_out" }, "Sold out", "已售罄"],
  [{ code: "sold_out", message: "Any sentence" }, "Sold out", "已售罄"],
  [
    { code: "P0001", message: "no_words_yet" },
    "went wrong. Please try again. (no_words_yet)",
    "(no_words_yet)",
  ],
  [{ code: "P0001", message: "rate_limited" }, "Too many requests", "过于频繁"],
  [
    { code: "account_on_hold", message: "", details: "2031-03-15T12:00:00+00:00" },
    "until Mar 1",
    "2031年3月1",
  ],
  [{ statusCode: "400", message: "account_on_hold" }, "only be read for now", "目前此账号"],
  [
    { code: "P0001", message: "RATE_LIMITED", details: "2031-03-15T12:00:00+00:00" },
    "at Mar 1",
    "2031年3月1",
  ],
  [{ code: "RATE_LIMITED", message: "" }, "later", "稍后"],
  [{ code: "recipient_closed", message: "", details: "Wei" }, "Wei's account is closed", "Wei的账号已被关闭"],
  [{ code: "recipient_closed", message: "" }, "This person's account", "对方的账号"],
  [{ code: "", message: "TypeError: Failed to fetch" }, ...offline],
  [{ message: "<html>502 Bad Gateway</html>" }, ...offline],
  [new BackendError({ code: "", message: "TypeError: Load failed" }), ...offline],
  [new TypeError("Failed to fetch"), ...offline],
  [new TypeError("error loading dynamically imported module: https://zumi.example/assets/a.js"), ...offline],
  [new TypeError("Importing a module script failed."), ...offline],
  [Object.assign(new Error("{}"), { name: "AuthRetryableFetchError" }), ...offline],
  [{ code: "42501", message: "new row violates row-level security policy" }, "not allowed", "没有权限"],
  [{ statusCode: "403", message: "new row violates row-level security policy" }, "not allowed", "没有权限"],
  [{ statusCode: "415", message: "mime type text/plain is not supported" }, "kind of file", "不支持这种文件"],
  [{ code: "40P01", message: "deadlock detected" }, "went wrong", "出了点问题"],
  [{ code: "VALIDATION_ERROR", message: "create.body: Too big" }, "check what you entered", "输入有误"],
  [{ code: "FORBIDDEN", message: "This is not your chat." }, "This is not your chat.", "没有权限"],
  [{ code: "UNAUTHORIZED", message: "请先登录" }, "Please sign in", "请先登录"],
  [{ code: "otp_expired", message: "Token has expired or is invalid" }, "The code is wrong", "验证码错误"],
  [{ code: "unknown", message: "It opted out. · 该号码已退订" }, "It opted out.", "该号码已退订"],
  [{ code: "unknown", message: "Not sent." }, "Not sent.", "服务暂不可用"],
  [new Error("The file is too large"), "too large", "too large"],
  [undefined, "went wrong", "出了点问题"],
])("%o is explained in both languages", (error, en, zh) => {
  switchLanguage("en");
  expect(explainFailure(error, words)).toContain(en);
  switchLanguage("zh");
  expect(explainFailure(error, words)).toContain(zh);
});
