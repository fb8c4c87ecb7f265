/*
 * Puts mail contacts on a user's two lists through the client and reads the stored rule back. One
 * address is typed in, the other is taken from a received mail.
 */
import "./device.ts";
import { expect, test } from "vitest";
import { supabase } from "@/core/backend/client";
import { listContact } from "@/letterloom/settings/api";
import { findSender } from "@/letterloom/thread/api";
import { createMailUser } from "../../../local-backend/testing/features/letterloom.ts";

test("whoever is muted from their mail is muted, and a VIP from theirs no longer", async () => {
  const user = await createMailUser();
  await supabase.auth.setSession(user.session);
  const threadId = await user.receive({ from: "Eve <Eve@gmail.com>" });
  const lists = async () =>
    (
      await user.client
        .from("user_email_delegate_rules")
        .select("whitelist_contacts, blacklist_contacts")
        .single()
    ).data;

  await listContact(user.id, "blacklist_contacts", "bob@gmail.com");
  await listContact(user.id, "blacklist_contacts", await findSender(threadId));
  expect(await lists()).toEqual({
    whitelist_contacts: [],
    blacklist_contacts: ["bob@gmail.com", "eve@gmail.com"],
  });
  // Eve is on the blacklist at this point. Adding her here must also take her off it, while Bob
  // stays.
  await listContact(user.id, "whitelist_contacts", "eve@gmail.com");
  expect(await lists()).toEqual({
    whitelist_contacts: ["eve@gmail.com"],
    blacklist_contacts: ["bob@gmail.com"],
  });
});
