/*
 * Gives walkRoutes a callback that creates a meeting and a guest invite for its user and returns
 * the five paths built from them.
 */
import { issueGuestInvite, scheduleMeeting } from "../../local-backend/testing/features/meetings.ts";
import { walkRoutes } from "../fixtures/routeWalk.ts";

walkRoutes("meetings", async (user) => {
  const [{ id }, token] = await Promise.all([scheduleMeeting(user), issueGuestInvite(user)]);
  return [
    `/activity/${id}/details`,
    `/home/activity/${id}`,
    `/home/activity/${id}/details`,
    `/g/${token}`,
    `/guest-meeting/${id}`,
  ];
});
