import type { RouteTable } from "../routeEntry";

export const meetingsRoutes: RouteTable = {
  "/activity/*": () => import("../ActivityRedirect"),
  "/home/activity/new": () => import("@/activities/schedule/ActivityNewPage"),
  "/home/activity/join": () => import("@/activities/join/ActivityJoinPage"),
  "/home/activity/:sessionId": {
    page: () => import("@/activities/room/ActivitySessionPage"),
    fullScreen: true,
  },
  "/home/activity/:sessionId/details": () => import("@/activities/details/ActivityDetailsPage"),
  "/home/meeting": () => import("@/activities/hub/MeetingPage"),
  "/home/classroom": () => import("@/activities/hub/ClassroomPage"),
  "/home/livestream": () => import("@/activities/hub/LivestreamPage"),
  "/welcome": () => import("@/activities/demoRoom/WelcomePage"),
  "/g/:token": () => import("@/activities/guestInvite/GuestInvitePage"),
  "/guest-meeting/:meetingId": () => import("@/activities/demoRoom/GuestMeetingPage"),
};
