/*
 * Collects the profile endpoints for the router's table. The entries are alike to the router,
 * though deliverPostReports is a job and the rest are called by users.
 */
import { bindExternalAccount, issueLineToken, issueMessengerToken } from "./binding.ts";
import { killMyAI } from "./killMyAI.ts";
import { matchContacts } from "./matchContacts.ts";
import { deliverPostReports } from "./postReports.ts";
import { changeSecondaryPassword } from "./secondaryPassword.ts";

export const profileFunctions = [
  changeSecondaryPassword,
  killMyAI,
  matchContacts,
  bindExternalAccount,
  issueLineToken,
  issueMessengerToken,
  deliverPostReports,
];
