/*
 * Leads to scheduling, joining and holding meetings, and to the guests' addresses, which lie
 * outside "/home" and so outside the shell.
 */
import type { RouteTable } from "../routeEntry";

/**
 * "new" and "join" outrank `:sessionId`, so neither word can serve as a session's id here.
 */
export const meetingsRoutes: RouteTable = {
  "/activity/*": () => import("../ActivityRedirect"),
  "/home/activity/new": () => import("@/meetings/schedule/ActivityNewPage"),
  "/home/activity/join": () => import("@/meetings/join/ActivityJoinPage"),
  "/home/activity/:sessionId": {
    // Only the room itself fills the screen; its details page stays in the shell.
    page: () => import("@/meetings/room/ActivitySessionPage"),
    fullScreen: true,
  },
  "/home/activity/:sessionId/details": () => import("@/meetings/details/ActivityDetailsPage"),
  "/home/meeting": () => import("@/meetings/hub/MeetingPage"),
  "/home/classroom": () => import("@/meetings/hub/ClassroomPage"),
  "/home/livestream": () => import("@/meetings/hub/LivestreamPage"),
  "/welcome": () => import("@/meetings/demoRoom/WelcomePage"),
  "/g/:token": () => import("@/meetings/guestInvite/GuestInvitePage"),
  "/guest-meeting/:meetingId": () => import("@/meetings/demoRoom/GuestMeetingPage"),
};
