import type { Sql } from "postgres";
import type { Ports } from "../../supabase/functions/_shared/ports/ports.ts";
import { cardPaymentStandIn } from "./cardPayment.ts";
import { checkoutStandIn } from "./checkout/checkout.ts";
import { gmailStandIn } from "./gmail.ts";
import { imageStandIn } from "./image/image.ts";
import { languageModelStandIn } from "./languageModel.ts";
import { messengerStandIn } from "./messenger.ts";
import { record } from "./records.ts";
import { rtcStandIn } from "./rtc.ts";
import { socialPostingStandIn } from "./socialPosting.ts";
import { speechToTextStandIn } from "./speech/recognition.ts";
import { speechStandIn } from "./speech/speech.ts";
import { translationStandIn } from "./translation.ts";
import { videoGenerationStandIn } from "./video/videoGeneration.ts";
import { voiceCloneStandIn } from "./voiceClone.ts";

/** Only the local host hands these in, so a deployment can never pay, verify or sign in through one. */
export function standInPorts({
  sql,
  url,
  media,
}: { sql: Sql; url: string } & Pick<Ports, "media">): Omit<Ports, "media"> {
  // Mail and text messages need no answer beyond the record itself. The names "mail" and "sms"
  // must stay as they are, since sentMessages selects its rows by them.
  return {
    mail: { send: (mail) => record(sql, "mail", mail) },
    gmail: gmailStandIn(sql, url),
    sms: { isStandIn: true, send: (message) => record(sql, "sms", message) },
    messenger: messengerStandIn(sql),
    checkout: checkoutStandIn(sql, url),
    cardPayment: cardPaymentStandIn(sql, url),
    rtc: rtcStandIn(sql),
    socialPosting: socialPostingStandIn(sql),
    speech: speechStandIn(sql),
    speechToText: speechToTextStandIn(sql, url),
    voiceClone: voiceCloneStandIn(sql),
    image: imageStandIn(sql),
    languageModel: languageModelStandIn(sql),
    translation: translationStandIn(sql),
    videoGeneration: videoGenerationStandIn(sql, media),
  };
}
