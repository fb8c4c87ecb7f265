/*
 * Takes organisations through founding, membership, transfer and deactivation, with every change
 * made by a server function that the acting user calls. outcome reduces a reply to its code, so a
 * whole sequence can be compared as one list, and the awaits inside such a list run in order
 * because later entries depend on earlier ones. What a user may see afterwards is read through
 * their own client, and the audit lists show that refused calls leave no event.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { auditedEvents, createOperator } from "../../../local-backend/testing/features/admins.ts";
import { introduce } from "../../../local-backend/testing/features/chats.ts";
import {
  createOrganization,
  createVerifiedUser,
} from "../../../local-backend/testing/features/organizations.ts";
import { holdAccount } from "../../../local-backend/testing/features/recovery.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/** The refusal's code, or "ok". */
const outcome = async ({ client }: TestUser, name: string, body: object) =>
  (await callFunction(client, name, body)).body.error?.code ?? "ok";

const documentsOf = ({ client }: TestUser) => client.storage.from("kyc-documents");

/**
 * Uploads one scan into the user's own folder and names it for all three documents, then returns
 * its path with an application that is complete for the US.
 */
async function applicationOf(user: TestUser) {
  const path = `${user.id}/org-kyc/scan.pdf`;
  await documentsOf(user).upload(path, "scan", { contentType: "application/pdf" });
  const kyc_documents = {
    company_registration_doc_path: path,
    address_proof_doc_path: path,
    director_id_doc_path: path,
  };
  return { path, application: { org_name: "Acme", country_code: "US", kyc_documents } };
}

/**
 * The rows are those that this user may read, so an empty list can mean that there are no members
 * or that the user has lost sight of them.
 */
const membersSeenBy = async ({ client }: TestUser, orgId: string) =>
  (await client.from("organization_members").select("user_id, permissions").eq("org_id", orgId)).data;

test("an organisation is read by its owner, members and operators, and a stranger only learns that it is one", async () => {
  const [owner, member, stranger, operator] = await Promise.all([
    createUser(),
    createUser(),
    createUser(),
    createOperator(),
  ]);
  const id = await createOrganization(owner, [member]);
  const seenBy = async ({ client }: TestUser) =>
    (await client.from("organizations").select("id").eq("id", id)).data?.length;

  expect(await Promise.all([owner, member, operator, stranger].map(seenBy))).toEqual([1, 1, 1, 0]);
  const exists = async (p_id: string) => (await stranger.client.rpc("organization_exists", { p_id })).data;
  // The stranger's own id stands for something that exists but is no organisation.
  expect([await exists(id), await exists(stranger.id)]).toEqual([true, false]);
});

test("founding needs the strict check, a name, a country and the founder's own documents", async () => {
  const [founder, halfway] = await Promise.all([createVerifiedUser(), createVerifiedUser()]);
  // Everything else about this user stays verified, so the refusal below comes from the missing
  // interview alone.
  await sql`update users set kyc_interview_done = false where user_id = ${halfway.id}`;
  // The second application serves twice: as the attempt of a user who is not fully checked, and as
  // a source of a document that exists but is not the founder's.
  const [{ application }, foreign] = await Promise.all([applicationOf(founder), applicationOf(halfway)]);
  const withDirector = (path?: string) => ({
    kyc_documents: { ...application.kyc_documents, director_id_doc_path: path },
  });

  expect(await outcome(halfway, "org-upgrade", foreign.application)).toBe("strict_kyc_required");
  // Each row changes one thing in an application that is otherwise complete. The three documents
  // that do for the US are not enough for "CN". The director's document is tried without a path,
  // with a path to no file and with another user's file.
  for (const [change, code] of [
    [{ org_name: "  " }, "VALIDATION_ERROR"],
    [{ country_code: "QQ" }, "VALIDATION_ERROR"],
    [{ country_code: "CN" }, "documents_missing"],
    [withDirector(), "documents_missing"],
    [withDirector(`${founder.id}/org-kyc/none.pdf`), "documents_missing"],
    [withDirector(foreign.path), "documents_missing"],
  ] as const) {
    expect(await outcome(founder, "org-upgrade", { ...application, ...change })).toBe(code);
  }
  expect(
    await sql`select from organizations where owner_user_id in (${founder.id}, ${halfway.id})`,
  ).toHaveLength(0);
});

test("of two applications at once one founds, the other learns of it, and the documents stay, for operators alone", async () => {
  const founder = await createVerifiedUser();
  const { path, application } = await applicationOf(founder);
  const replies = await Promise.all(
    ["One", "Two"].map((org_name) =>
      callFunction(founder.client, "org-upgrade", { ...application, org_name }),
    ),
  );
  // Either request may win, so the replies are sorted by HTTP status, which puts the success
  // before the refusal.
  const [won, lost] = replies.toSorted((a, b) => a.status - b.status).map(({ body }) => body);

  // The loser is told the winner's id and name, whichever of "One" and "Two" that was.
  expect(lost.error.details).toEqual({
    error: "already_owns_active_org",
    org_id: won.org.id,
    org_name: won.org.org_name,
  });
  expect(await auditedEvents(founder)).toEqual(["org.upgrade"]);
  // The replies to the removal and the overwrite are not looked at. The proof is the operator's
  // download at the end, which still reads "scan" and not "forged".
  await documentsOf(founder).remove([path]);
  await documentsOf(founder).upload(path, "forged", { contentType: "application/pdf", upsert: true });
  expect((await documentsOf(founder).download(path)).error).not.toBeNull();
  expect(await (await documentsOf(await createOperator()).download(path)).data?.text()).toBe("scan");
});

test("only the owner keeps the members, and a member sees only themselves", async () => {
  const [owner, member, newcomer] = await Promise.all([createUser(), createUser(), createUser()]);
  const org_id = await createOrganization(owner, [member]);
  const permissions = { "ops.publish": true };
  const add = (target_zumi_number: string, by = owner) =>
    outcome(by, "org-member-add", { org_id, target_zumi_number, permissions });
  // The input comes last, so a call can replace the member or the permissions that are filled in
  // here.
  const change = (name: string, by: TestUser, input: object = {}) =>
    outcome(by, name, { org_id, member_user_id: member.id, permissions, ...input });

  for (const [number, code] of [
    ["10000000000", "user_not_found"],
    ["00880099001", "system_account"],
    [owner.zumiNumber, "target_is_owner"],
    [member.zumiNumber, "already_member"],
  ] as const) {
    expect(await add(number)).toBe(code);
  }
  // The newcomer has not been added yet, and still their removal is answered with "not_org_owner".
  // Ownership is therefore checked before membership, and a member learns nothing about who
  // belongs.
  expect([
    await add(newcomer.zumiNumber, member),
    await change("org-member-update-permissions", member),
    await change("org-member-remove", member, { member_user_id: newcomer.id }),
  ]).toEqual(Array(3).fill("not_org_owner"));

  await add(newcomer.zumiNumber);
  await change("org-member-update-permissions", owner);
  // The field read holds the permissions that the caller believes are stored. Here it is empty
  // while "ops.publish" is set, so the update is refused and the next check finds the old
  // permissions.
  const stale = { permissions: { "ops.campaign": true }, read: {} };
  expect(await change("org-member-update-permissions", owner, stale)).toBe("changed_meanwhile");
  // Two members exist by now, but a member's own client returns only their own row.
  expect(await membersSeenBy(member, org_id)).toEqual([{ user_id: member.id, permissions }]);
  expect([await change("org-member-remove", owner), await change("org-member-remove", owner)]).toEqual([
    "ok",
    "member_not_found",
  ]);
  expect(await membersSeenBy(owner, org_id)).toEqual([{ user_id: newcomer.id, permissions }]);
  expect(await auditedEvents(owner)).toEqual([
    "org.member_add",
    "org.member_update_permissions",
    "org.member_remove",
  ]);
});

test("a transfer needs a verified heir without an organisation, and leaves the old owner nothing", async () => {
  const [owner, member, heir, rival] = await Promise.all([
    createUser(),
    createUser(),
    createVerifiedUser(),
    createVerifiedUser(),
  ]);
  // The heir is already a member, and the rival owns an organisation of their own, which bars them
  // from taking over a second one.
  const [org_id] = await Promise.all([createOrganization(owner, [member, heir]), createOrganization(rival)]);
  const transfer = (to: TestUser, confirmation_token = "CONFIRM:Acme", by = owner) =>
    outcome(by, "org-transfer-owner", { org_id, new_owner_zumi_number: to.zumiNumber, confirmation_token });

  // The token is compared with its capitals. None of the refusals changes the owner, so the fourth
  // call succeeds, and the same call once more fails because the caller has just given the
  // organisation away.
  expect([
    await transfer(heir, "confirm:Acme"),
    await transfer(member),
    await transfer(rival),
    await transfer(heir),
    await transfer(heir),
  ]).toEqual(["confirmation_mismatch", "new_owner_not_verified", "new_owner_has_org", "ok", "not_org_owner"]);
  expect(await membersSeenBy(owner, org_id)).toEqual([]);
  // The heir's own membership ends when they become the owner, which leaves the other member alone
  // on the list.
  expect(await membersSeenBy(heir, org_id)).toMatchObject([{ user_id: member.id }]);
  expect(await auditedEvents(owner)).toEqual(["org.transfer_owner"]);

  await holdAccount(heir);
  // The old owner is not a verified user, yet the answer is about the hold: it is checked before
  // the heir is.
  expect(await transfer(owner, "CONFIRM:Acme", heir)).toBe("account_on_hold");
});

test("whoever is made a member or an owner is told by whom, can leave, and is rid of it with a block", async () => {
  const [owner, member, heir, other] = await Promise.all([
    createVerifiedUser(),
    createUser(),
    createVerifiedUser(),
    createUser(),
  ]);
  const org_id = await createOrganization(owner, [other]);
  // The number says whom to add and seen says whom the owner believes it belongs to. They are the
  // same unless a test sets them apart.
  const add = (target: TestUser, seen = target) =>
    outcome(owner, "org-member-add", {
      org_id,
      target_zumi_number: target.zumiNumber,
      target_user_id: seen.id,
      permissions: {},
    });
  const leave = (by: TestUser, who = by) =>
    outcome(by, "org-member-remove", { org_id, member_user_id: who.id });
  const block = (by: TestUser, target: TestUser, action = "block") =>
    outcome(by, "user-block-toggle", { targetUserId: target.id, action });
  // Gives one entry for each message, so comparing with [true] also checks that there was exactly
  // one. An entry is true if the message names both the owner's number and the organisation.
  const toldBy = async ({ id }: TestUser) =>
    (await sql`select content from chat_messages where sender_id = ${id} and content_type = 'ai'`).map(
      ({ content }) => content.includes(owner.zumiNumber) && content.includes("“Acme”"),
    );

  // The number is the member's but the id is the heir's, as if the number had passed to someone
  // else since the owner looked it up.
  expect(await add(member, heir)).toBe("number_changed_hands");
  expect(await add(member)).toBe("ok");
  expect(await toldBy(member)).toEqual([true]);
  // A member may remove only themselves.
  expect([await leave(member, other), await leave(member)]).toEqual(["not_org_owner", "ok"]);
  const leaver = await createUser();
  // Three rounds of adding and leaving pass, and the fourth addition is refused, so an owner
  // cannot keep bringing back someone who leaves.
  for (let times = 0; times < 3; times++) {
    expect([await add(leaver), await leave(leaver)]).toEqual(["ok", "ok"]);
  }
  expect(await add(leaver)).toBe("RATE_LIMITED");

  // Pressed by mistake, and taken back.
  await block(owner, other);
  expect(await membersSeenBy(owner, org_id)).toEqual([]);
  await block(owner, other, "unblock");
  // The unblocking alone restores the membership, with the permissions it had before. Nothing is
  // added again.
  expect(await membersSeenBy(owner, org_id)).toEqual([
    { user_id: other.id, permissions: { "finance.view": true } },
  ]);

  await add(member);
  // This time the block comes from the member's side, and only the other member is left on the
  // owner's list.
  await block(member, owner);
  expect(await membersSeenBy(owner, org_id)).toMatchObject([{ user_id: other.id }]);

  await introduce(other, heir);
  // The block is set before the transfer, while the heir does not own anything yet. It takes
  // effect with the change of owner: the new owner finds no members.
  await block(other, heir);
  await outcome(owner, "org-transfer-owner", {
    org_id,
    new_owner_zumi_number: heir.zumiNumber,
    confirmation_token: "CONFIRM:Acme",
  });
  // The heir was never added as a member, so their one message is about the transfer.
  expect(await toldBy(heir)).toEqual([true]);
  expect(await membersSeenBy(heir, org_id)).toEqual([]);
});

test("deactivation takes the name as it is shown, removes every member and ends the owner's powers", async () => {
  const [owner, member] = await Promise.all([createUser(), createUser()]);
  const org_id = await createOrganization(owner, [member]);
  // The stored name has direction marks around it, a no-break space beside the ordinary one and a
  // zero-width space at the end. On a screen it reads "Acme Ltd", and that is what an owner would
  // type.
  await sql`update organizations set org_name = ${"\u202aAcme \u00a0Ltd\u200b\u202c"} where id = ${org_id}`;
  const deactivate = (by: TestUser, confirmation_text: string) =>
    outcome(by, "org-deactivate", { org_id, confirmation_text });

  // Invisible characters are forgiven but capitals are not. The last call comes after the
  // deactivation and shows that the former owner can no longer add anyone.
  expect([
    await deactivate(member, "Acme Ltd"),
    await deactivate(owner, "acme ltd"),
    await deactivate(owner, "Acme Ltd"),
    await outcome(owner, "org-member-add", {
      org_id,
      target_zumi_number: member.zumiNumber,
      permissions: {},
    }),
  ]).toEqual(["not_org_owner", "confirmation_mismatch", "ok", "not_org_owner"]);
  expect(await membersSeenBy(member, org_id)).toEqual([]);
  expect(await auditedEvents(owner)).toEqual(["org.deactivate"]);
});
