/*
 * Creates a meeting and a guest invite for the given user and returns five paths built from the
 * meeting's id and the invite's token.
 */
import { issueGuestInvite, scheduleMeeting } from "../../local-backend/testing/features/meetings.ts";
import type { ArrangeRoutes } from "../fixtures/routeStops.ts";

export const arrange: ArrangeRoutes = async (user) => {
  const [{ id }, token] = await Promise.all([scheduleMeeting(user), issueGuestInvite(user)]);
  return [
    `/activity/${id}/details`,
    `/home/activity/${id}`,
    `/home/activity/${id}/details`,
    `/g/${token}`,
    `/guest-meeting/${id}`,
  ];
};
