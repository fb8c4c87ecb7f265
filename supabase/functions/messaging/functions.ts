/*
 * Gathers the messaging endpoints and the job that finishes broken answers into one list. Each is
 * defined in its own module, and importing it here is not enough: it must stand in the array too.
 */
import { aiChat } from "./aiChat.ts";
import { complianceCheck } from "./complianceCheck.ts";
import { finishAnswers } from "./finishAnswers.ts";
import { platformIncomingMessage } from "./outside/incoming.ts";
import { platformPushReply, platformSuggestReply } from "./outside/replies.ts";
import { chatMemberProfiles, searchUsers } from "./people.ts";
import { chatMemberAdd, createGroupConversation, findOrCreateDirectConversation } from "./startingChats.ts";

export const messagingFunctions = [
  findOrCreateDirectConversation,
  createGroupConversation,
  chatMemberAdd,
  chatMemberProfiles,
  searchUsers,
  platformIncomingMessage,
  platformPushReply,
  platformSuggestReply,
  complianceCheck,
  aiChat,
  finishAnswers,
];
