/*
 * Gathers the server functions for connecting Gmail, fetching and working on mail, replying and
 * reporting into one list, so that they can be imported together.
 */
import { gmailOauthCallback, gmailOauthStart } from "./consent.ts";
import { gmailPollInbox, gmailSync, gmailWork } from "./polling.ts";
import { gmailTrafficControl } from "./pushes.ts";
import { gmailAiAssist, gmailSendReply } from "./replies.ts";
import { emailWeeklyReport } from "./weeklyReport.ts";

export const letterloomFunctions = [
  gmailOauthStart,
  gmailOauthCallback,
  gmailPollInbox,
  gmailAiAssist,
  gmailSendReply,
  gmailTrafficControl,
  gmailSync,
  gmailWork,
  emailWeeklyReport,
];
