import { z } from "zod";
import { APP_ACCOUNT } from "../../_shared/ports/messenger.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { publicFunction } from "../../_shared/serverFunction.ts";
import { redeemBindingCode } from "./bindingCodes.ts";
import { storeNotice } from "./records.ts";

/** Called for every message that a contact sends to a linked account, or to the app's own. */
export const platformIncomingMessage = publicFunction({
  name: "platform-incoming-message",
  format: "text",
  input: z.string(),
  async handle({ input, request, sql, port, platformPort, afterReply }) {
    const message = await port("messenger").readIncoming(input, request.headers);
    if (!message) throw new Refusal("UNAUTHORIZED", "The message is not signed by the platform.");

    if (message.account === APP_ACCOUNT) {
      const { platform, account, contact } = message;
      const text = await redeemBindingCode(sql, message);
      if (text) afterReply(platformPort("messenger").send({ platform, account, contact, text }));
      return { stored: false };
    }

    // A message for nobody is acknowledged too, or the platform would deliver it again and again.
    return { stored: (await storeNotice(sql, message)) !== null };
  },
});
