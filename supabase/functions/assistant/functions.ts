/*
 * Gathers the assistant's server functions into one array for whoever imports it. Entries such as
 * chatCompletion bring their own name, input schema, rate limit and handler, so nothing is
 * configured here.
 */
import { generateAvatarTemplates } from "./avatars/generateAvatarTemplates.ts";
import { myaiDispatch } from "./dispatch/myaiDispatch.ts";
import { generateDocument } from "./documents/generateDocument.ts";
import { chatCompletion } from "./guests/chatCompletion.ts";
import { guestHistoryDelete, guestHistoryFetch } from "./guests/guestHistory.ts";
import { myAvatarChat } from "./myAvatarChat.ts";
import { avatarChat } from "./personas/avatarChat.ts";
import { createAuthorization, signContract } from "./trust.ts";
import { callTranslate } from "./voice/callTranslate.ts";
import { forgetUnusedVoices } from "./voice/forgetUnusedVoices.ts";
import { voiceClonePreview, voiceCloneUpload } from "./voice/voiceClone.ts";

/**
 * Importing a function above is not enough: it is part of this export only once it is listed here.
 */
export const assistantFunctions = [
  myaiDispatch,
  chatCompletion,
  guestHistoryFetch,
  guestHistoryDelete,
  myAvatarChat,
  avatarChat,
  callTranslate,
  voiceCloneUpload,
  voiceClonePreview,
  forgetUnusedVoices,
  generateAvatarTemplates,
  signContract,
  createAuthorization,
  generateDocument,
];
