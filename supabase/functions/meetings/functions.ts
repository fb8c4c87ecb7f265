import { guestSessionInit, guestSessionVerify } from "./guestInvites.ts";
import { sendCrossPlatform, sendInvitation } from "./invitations.ts";
import { ingestText } from "./knowledge.ts";
import { saySubtitle } from "./phrases.ts";
import { promoteQuestion, submitQuestion } from "./questions.ts";
import { endSession, joinSession, resolveByNumber, startSession } from "./room.ts";
import { createSession } from "./scheduling.ts";

export const meetingFunctions = [
  createSession,
  startSession,
  joinSession,
  endSession,
  resolveByNumber,
  saySubtitle,
  sendInvitation,
  sendCrossPlatform,
  submitQuestion,
  promoteQuestion,
  ingestText,
  guestSessionInit,
  guestSessionVerify,
];
