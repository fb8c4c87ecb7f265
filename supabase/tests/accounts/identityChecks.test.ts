import { describe, expect, test } from "vitest";
import { backend, serviceClient, sql } from "../../../local-backend/testing/backend.ts";
import { createOperator, makePlatformAdmin } from "../../../local-backend/testing/features/admins.ts";
import { freshPhoneDigits } from "../../../local-backend/testing/features/recovery.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { latestMessage } from "../../../local-backend/testing/outbox.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import type { Ports } from "../../functions/_shared/ports/ports.ts";
import type { TextMessage } from "../../functions/_shared/ports/sms.ts";
import { routeRequest } from "../../functions/router.ts";

const TEST_CODE = "480917";

/** Calls a function as a deployment would: the test code is set, but test mode is not. */
async function callDeployed(user: TestUser, name: string, body: object, ports: Partial<Ports> = {}) {
  const request = new Request(`${backend.url}/${name}`, {
    method: "POST",
    headers: { authorization: `Bearer ${user.session.access_token}` },
    body: JSON.stringify(body),
  });
  const settings = { VITE_KYC_TEST_CODE: TEST_CODE };
  const reply = await routeRequest(request, {
    ...backend,
    sql,
    admin: serviceClient,
    ports,
    settings,
    keepAlive() {},
  });
  return reply.json();
}

async function accountOf(user: TestUser) {
  const { data } = await user.client
    .from("users")
    .select("phone, phone_verified, kyc_status, kyc_level")
    .eq("user_id", user.id)
    .single()
    .throwOnError();
  return data;
}

describe("phone", () => {
  const freshPhone = () => `+61${freshPhoneDigits()}`;
  const send = (user: TestUser, phone_number: string) =>
    callFunction(user.client, "kyc-phone-send-otp", { phone_number });
  const ageCode = (user: TestUser, age: string) =>
    sql`update private.phone_codes set sent_at = now() - ${age}::interval where user_id = ${user.id}`;

  async function verify(user: TestUser, phone_number: string, otp = TEST_CODE) {
    const { body } = await callFunction(user.client, "kyc-phone-verify-otp", { phone_number, otp });
    return body.error?.code ?? "verified";
  }

  test("a code holds for the user and the number it was sent to, and a number for one account", async () => {
    const [user, other] = await Promise.all([createUser(), createUser()]);
    const phone = freshPhone();
    expect((await send(user, phone)).body).toEqual({ data: { mock: true } });
    expect((await latestMessage(phone)).code).toBe(TEST_CODE);

    expect(await verify(other, phone)).toBe("CODE_EXPIRED");
    expect(await verify(user, freshPhone())).toBe("CODE_EXPIRED");
    expect(await verify(user, phone)).toBe("verified");
    // As after a lost reply.
    expect(await verify(user, phone)).toBe("verified");
    expect(await accountOf(user)).toMatchObject({ phone, phone_verified: true, kyc_level: 1 });

    const asDialledAtHome = phone.replace("+61", "+610");
    await send(other, asDialledAtHome);
    expect(await verify(other, asDialledAtHome)).toBe("CONFLICT");
    expect(await accountOf(other)).toMatchObject({ phone: null, phone_verified: false });
  });

  test("codes come a minute apart, allow five tries and last ten minutes", async () => {
    const user = await createUser();
    const phone = freshPhone();
    const sends = await Promise.all([send(user, phone), send(user, phone)]);
    expect(sends.map(({ status }) => status).sort()).toEqual([200, 429]);

    const tries = await Promise.all(Array.from({ length: 7 }, () => verify(user, phone, "000000")));
    expect(tries.filter((outcome) => outcome === "WRONG_CODE")).toHaveLength(5);
    expect(await verify(user, phone)).toBe("CODE_EXPIRED");

    await ageCode(user, "61 seconds");
    await send(user, phone);
    expect(await verify(user, phone, "000000")).toBe("WRONG_CODE");
    await ageCode(user, "10 minutes");
    expect(await verify(user, phone)).toBe("CODE_EXPIRED");
  });

  test("outside test mode only the code in the message holds, and a failed send costs no wait", async () => {
    const user = await createUser();
    const phone_number = freshPhone();
    const sent: TextMessage[] = [];
    const sms = { isStandIn: false, send: async (message: TextMessage) => void sent.push(message) };

    expect(await callDeployed(user, "kyc-phone-send-otp", { phone_number })).toMatchObject({
      error: { code: "NOT_CONFIGURED" },
    });
    expect(await callDeployed(user, "kyc-phone-send-otp", { phone_number }, { sms })).toEqual({
      data: { mock: false },
    });
    expect(await verify(user, phone_number)).toBe("WRONG_CODE");
    expect(await verify(user, phone_number, sent[0]?.code)).toBe("verified");
  });
});

describe("documents", () => {
  const bucket = (user: TestUser) => user.client.storage.from("kyc-documents");
  const contentType = "image/png";
  const submission = (storage_path: string) => ({ doc_type: "passport", storage_path });

  async function upload(user: TestUser) {
    const path = `${user.id}/passport_${crypto.randomUUID()}.png`;
    const { error } = await bucket(user).upload(path, "a passport", { contentType });
    if (error) throw error;
    return path;
  }

  const submitDeployed = async (user: TestUser) =>
    callDeployed(user, "kyc-document-submit", submission(await upload(user)));

  test("a submitted document is read by the platform administrators alone, and its verdict by its owner too", async () => {
    const [user, other, admin] = await Promise.all([createUser(), createUser(), createUser()]);
    await makePlatformAdmin(admin);
    const path = await upload(user);

    expect((await bucket(other).upload(`${user.id}/planted.png`, "x", { contentType })).error).not.toBeNull();
    expect((await bucket(other).remove([path])).data).toEqual([]);
    for (const refused of [path, `${other.id}/../${path}`, `${other.id}/missing.png`]) {
      expect((await callFunction(other.client, "kyc-document-submit", submission(refused))).status).toBe(404);
    }
    const forged = { user_id: other.id, status: "approved", ...submission(`${other.id}/x.png`) };
    expect((await other.client.from("kyc_documents").insert(forged)).error?.code).toBe("42501");

    await callFunction(user.client, "kyc-document-submit", submission(path));
    for (const [reader, seesFile, seesVerdict] of [
      [user, false, true],
      [admin, true, true],
      [other, false, false],
    ] as const) {
      expect((await bucket(reader).download(path)).error === null).toBe(seesFile);
      const { data } = await reader.client.from("kyc_documents").select("status").eq("user_id", user.id);
      expect(data).toEqual(seesVerdict ? [{ status: "auto_approved" }] : []);
    }
  });

  test("whoever comes into an account finds no document, though one was rejected and one never submitted", async () => {
    const user = await createUser();
    const [rejected, left, replaced] = [await upload(user), await upload(user), await upload(user)];
    await callFunction(user.client, "kyc-document-submit", submission(rejected));
    await sql`update kyc_documents set status = 'rejected' where storage_path = ${rejected}`;
    expect((await bucket(user).remove([replaced])).data).toHaveLength(1);

    await sql`update storage.objects set created_at = now() - interval '61 minutes' where name = ${left}`;
    for (const path of [rejected, left]) expect((await bucket(user).download(path)).error).not.toBeNull();
  });

  test("a submitted file cannot be swapped, not even after a rejection", async () => {
    const user = await createUser();
    const path = await upload(user);
    await callFunction(user.client, "kyc-document-submit", submission(path));

    expect(
      (await bucket(user).upload(path, "a forgery", { contentType, upsert: true })).error,
    ).not.toBeNull();
    await bucket(user).remove([path]);
    const kept = await serviceClient.storage.from("kyc-documents").download(path);
    expect(await kept.data?.text()).toBe("a passport");

    await sql`update kyc_documents set status = 'rejected' where storage_path = ${path}`;
    expect((await bucket(user).remove([path])).data).toEqual([]);
    expect((await bucket(user).upload(path, "a forgery", { contentType })).error).not.toBeNull();
  });

  test("an upload that was begun before the verdict does not replace the file after it", async () => {
    const user = await createUser();
    const path = await upload(user);
    // As the hosted storage service finishes an upload: past the row rules.
    const finishEarlierUpload = () => sql`
      insert into storage.objects (bucket_id, name, version) values ('kyc-documents', ${path}, 'a forgery')
      on conflict (bucket_id, name) do update set version = excluded.version`;

    await callFunction(user.client, "kyc-document-submit", submission(path));
    await expect(finishEarlierUpload()).rejects.toMatchObject({ code: "42501" });

    await sql`update kyc_documents set status = 'rejected' where storage_path = ${path}`;
    await serviceClient.storage.from("kyc-documents").remove([path]);
    await expect(finishEarlierUpload()).rejects.toMatchObject({ code: "42501" });
  });

  test("a file may have 10 MB and not a byte more", async () => {
    const user = await createUser();
    const send = (bytes: number) =>
      bucket(user).upload(`${user.id}/${bytes}.png`, new Uint8Array(bytes), { contentType });
    expect((await send(10 * 1024 * 1024)).error).toBeNull();
    expect((await send(10 * 1024 * 1024 + 1)).error).not.toBeNull();
  });

  test("outside test mode a document awaits review, and does not set a verified user back", async () => {
    const user = await createUser();
    expect(await submitDeployed(user)).toEqual({ data: { status: "manual_review", auto_approved: false } });
    expect(await accountOf(user)).toMatchObject({ kyc_status: "manual_review", kyc_level: 0 });

    await callFunction(user.client, "kyc-document-submit", submission(await upload(user)));
    await submitDeployed(user);
    expect(await accountOf(user)).toMatchObject({ kyc_status: "verified", kyc_level: 2 });
  });

  test("an operator decides what awaits review, and a rejected document can be replaced", async () => {
    const [user, operator] = await Promise.all([createUser(), createOperator()]);
    const reviews = () => operator.client.from("kyc_review_queue");
    async function decide(status: string) {
      const { data } = await reviews()
        .select("id, document:kyc_documents(storage_path)")
        .match({ user_id: user.id, status: "pending" })
        .order("created_at")
        .limit(1)
        .single()
        .throwOnError();
      expect((await bucket(operator).download(data.document?.storage_path ?? "")).error).toBeNull();
      await reviews().update({ status }).eq("id", data.id).throwOnError();
      return (await accountOf(user))?.kyc_status;
    }

    // The second after a lost reply, perhaps from another device.
    await submitDeployed(user);
    await submitDeployed(user);
    expect([await decide("rejected"), await decide("rejected")]).toEqual(["manual_review", "unverified"]);
    await submitDeployed(user);
    expect(await decide("approved")).toBe("verified");
    expect(
      await sql`select status from kyc_documents where user_id = ${user.id} order by uploaded_at`,
    ).toEqual([{ status: "rejected" }, { status: "rejected" }, { status: "approved" }]);
    // An approval by mistake is taken back in SQL.
    await sql`update kyc_review_queue set status = 'rejected' where user_id = ${user.id} and status = 'approved'`;
    expect(await accountOf(user)).toMatchObject({ kyc_status: "unverified", kyc_level: 0 });

    const flood = [];
    for (let i = 0; i < 6; i++) flood.push((await submitDeployed(user)).error?.code);
    expect(flood).toEqual([...Array(5), "RATE_LIMITED"]);
  });
});

test("the level follows a binding both ways, and reaches 3 only with all four advanced checks", async () => {
  const user = await createUser();
  const level = async () => (await accountOf(user)).kyc_level;
  const bind = (webauthn_credential: { credentialId: string } | null) =>
    user.client.from("user_profiles").upsert({ user_id: user.id, webauthn_credential }).throwOnError();

  await bind({ credentialId: "abc" });
  expect(await level()).toBe(1);
  await bind(null);
  expect(await level()).toBe(0);

  await sql`
    update users set kyc_video_done = true, kyc_address_done = true, kyc_assets_done = true
    where user_id = ${user.id}`;
  expect(await level()).toBe(0);
  await sql`update users set kyc_interview_done = true where user_id = ${user.id}`;
  expect(await level()).toBe(3);
});
