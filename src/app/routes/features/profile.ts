/*
 * Leads to the user's profile, settings, friends and notifications. Only the invite page asks for
 * a session guard here.
 */
import type { RouteTable } from "../routeEntry";

/**
 * The addresses look nested, but the routes are siblings: "/home/settings/publish-reports"
 * replaces the settings page in the shell and is not drawn inside it.
 */
export const profileRoutes: RouteTable = {
  "/home/profile": () => import("@/profile/me/ProfilePage"),
  "/home/profile/posts": () => import("@/profile/myPosts/ProfilePostsPage"),
  "/home/profile/votes": () => import("@/profile/myVotes/ProfileVotesPage"),
  "/home/settings": () => import("@/profile/settings/SettingsPage"),
  "/home/settings/publish-reports": () => import("@/profile/publishReports/SettingsPublishReportsPage"),
  "/home/settings/external-accounts": () => import("@/profile/externalAccounts/SettingsExternalAccountsPage"),
  "/home/feedback": () => import("@/profile/feedback/FeedbackPage"),
  "/home/invite": { page: () => import("@/profile/invite/InvitePage"), guard: "session" },
  "/home/add-friend": () => import("@/profile/friends/AddFriendPage"),
  "/home/contacts-match": () => import("@/profile/friends/ContactsMatchPage"),
  "/home/notifications": () => import("@/profile/announcements/NotificationsPage"),
};
