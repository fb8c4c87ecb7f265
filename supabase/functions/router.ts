/*
 * Joins the features' lists into one table and sends each request to the entry that its path
 * names. An endpoint can be reached only if its feature's list is spread in here. The entries
 * share a name and a serve method, which is all that the routing uses.
 */
import { withCors } from "./_shared/cors.ts";
import { Refusal } from "./_shared/Refusal.ts";
import type { Runtime } from "./_shared/runtime.ts";
import { accountFunctions } from "./accounts/functions.ts";
import { adminFunctions } from "./admin/functions.ts";
import { arenaFunctions } from "./arena/functions.ts";
import { assistantFunctions } from "./assistant/functions.ts";
import { callFunctions } from "./calls/functions.ts";
import { circleFunctions } from "./circles/functions.ts";
import { coreFunctions } from "./core/functions.ts";
import { letterloomFunctions } from "./letterloom/functions.ts";
import { liveFunctions } from "./live/functions.ts";
import { meetingFunctions } from "./meetings/functions.ts";
import { messagingFunctions } from "./messaging/functions.ts";
import { numberFunctions } from "./numbers/functions.ts";
import { pageantFunctions } from "./pageants/functions.ts";
import { profileFunctions } from "./profile/functions.ts";
import { publishingFunctions } from "./publishing/functions.ts";
import { studioFunctions } from "./studio/functions.ts";
import { walletFunctions } from "./wallet/functions.ts";

/** Every server function, feature by feature. */
export const serverFunctions = [
  ...accountFunctions,
  ...adminFunctions,
  ...arenaFunctions,
  ...assistantFunctions,
  ...callFunctions,
  ...circleFunctions,
  ...profileFunctions,
  ...coreFunctions,
  ...letterloomFunctions,
  ...liveFunctions,
  ...meetingFunctions,
  ...messagingFunctions,
  ...numberFunctions,
  ...pageantFunctions,
  ...publishingFunctions,
  ...studioFunctions,
  ...walletFunctions,
];

/** Answers a request to "…/<function name>". */
export function routeRequest(request: Request, runtime: Runtime): Promise<Response> {
  // Only the last part of the path counts, and the query is not in it: "/functions/v1/mux-av?x=1"
  // gives "mux-av".
  const name = new URL(request.url).pathname.split("/").at(-1);
  // The first match wins, so a name must be unique across all the lists, or the later entry is
  // never reached.
  const target = serverFunctions.find((candidate) => candidate.name === name);
  // The refusal is made inside the callback too, so that an unknown name is also answered through
  // withCors.
  return withCors(request, async () =>
    target ? target.serve(request, runtime) : new Refusal("NOT_FOUND", "No such function.").toResponse(),
  );
}
