/*
 * Ties each service's name to the interface that its callers see, and gathers what the adapters
 * give for the settings into one object. The names are shared keys: `meteredPort` finds a port and
 * its entry in `BUDGETS` by the same one, and builds the names of the limit settings from it. A
 * name without a port is refused there with "NOT_CONFIGURED".
 */
import { agoraAdapters } from "../adapters/agora.ts";
import { ayrshareAdapters } from "../adapters/ayrshare.ts";
import { elevenLabsAdapters } from "../adapters/elevenLabs.ts";
import { gmailAdapters } from "../adapters/gmail.ts";
import { mediaServiceAdapters } from "../adapters/mediaService.ts";
import { openAiAdapters } from "../adapters/openAi.ts";
import { replicateImageAdapters } from "../adapters/replicateImage.ts";
import { replicateVideoAdapters } from "../adapters/replicateVideo.ts";
import { smtpAdapters } from "../adapters/smtp.ts";
import { stripeAdapters } from "../adapters/stripe.ts";
import { stripeCardAdapters } from "../adapters/stripeCard.ts";
import { twilioAdapters } from "../adapters/twilio.ts";
import type { Settings } from "../settings.ts";
import type { CardPaymentPort } from "./cardPayment.ts";
import type { CheckoutPort } from "./checkout.ts";
import type { GmailPort } from "./gmail.ts";
import type { ImagePort } from "./image.ts";
import type { LanguageModelPort } from "./languageModel.ts";
import type { MailPort } from "./mail.ts";
import type { MediaPort } from "./media.ts";
import type { MessengerPort } from "./messenger.ts";
import type { RtcPort } from "./rtc.ts";
import type { SmsPort } from "./sms.ts";
import type { SocialPostingPort } from "./socialPosting.ts";
import type { SpeechPort } from "./speech.ts";
import type { SpeechToTextPort } from "./speechToText.ts";
import type { TranslationPort } from "./translation.ts";
import type { VideoGenerationPort } from "./videoGeneration.ts";
import type { VoiceClonePort } from "./voiceClone.ts";

/** Every outside service that the backend uses. */
export type Ports = {
  /**
   * Metering calls `send` detached from its object, so an adapter's method cannot rely on `this`.
   */
  mail: MailPort;
  gmail: GmailPort;
  sms: SmsPort;
  messenger: MessengerPort;
  /**
   * Free in `BUDGETS`, so `meteredPort` hands it out as it is and counts nothing.
   */
  checkout: CheckoutPort;
  cardPayment: CardPaymentPort;
  rtc: RtcPort;
  /**
   * A capital gains an underscore in settings: BUDGET_SOCIAL_POSTING_OVERALL replaces the overall
   * limit.
   */
  socialPosting: SocialPostingPort;
  speech: SpeechPort;
  speechToText: SpeechToTextPort;
  voiceClone: VoiceClonePort;
  image: ImagePort;
  /**
   * Its meter names each method instead of spreading the port, so a new method must be added there
   * too.
   */
  media: MediaPort;
  languageModel: LanguageModelPort;
  translation: TranslationPort;
  videoGeneration: VideoGenerationPort;
};

/** The ports for which the settings name a real service. */
export function realAdapters(settings: Settings): Partial<Ports> {
  // Where two adapters give the same name, the later spread wins, even with an undefined value.
  return {
    ...agoraAdapters(settings),
    ...ayrshareAdapters(settings),
    ...elevenLabsAdapters(settings),
    ...gmailAdapters(settings),
    ...mediaServiceAdapters(settings),
    ...openAiAdapters(settings),
    ...replicateImageAdapters(settings),
    ...replicateVideoAdapters(settings),
    ...smtpAdapters(settings),
    ...stripeAdapters(settings),
    ...twilioAdapters(settings),
    ...stripeCardAdapters(settings),
  };
}
