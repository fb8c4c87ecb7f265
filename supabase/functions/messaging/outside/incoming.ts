import { z } from "zod";
import { Refusal } from "../../_shared/Refusal.ts";
import { publicFunction } from "../../_shared/serverFunction.ts";
import { storeNotice } from "./records.ts";

/** Called for every message that a contact sends to a linked account. */
export const platformIncomingMessage = publicFunction({
  name: "platform-incoming-message",
  format: "text",
  input: z.string(),
  async handle({ input, request, sql, port }) {
    const message = await port("messenger").readIncoming(input, request.headers);
    if (!message) throw new Refusal("UNAUTHORIZED", "The message is not signed by the platform.");

    // A message for nobody is acknowledged too, or the platform would deliver it again and again.
    return { stored: (await storeNotice(sql, message)) !== null };
  },
});
