import { callApi } from "@/core/backend/callApi";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { consoleQuery } from "../panelKit/data/consoleQuery";
import type { TargetFilter } from "./audience";

export type Announcement = Row<"platform_announcements">;

export type NewAnnouncement = Pick<Announcement, "title" | "body" | "severity" | "ends_at"> & {
  target_filter: TargetFilter;
};

export const announcementsQuery = consoleQuery(["announcements"], () =>
  unwrap(
    supabase.from("platform_announcements").select().order("created_at", { ascending: false }).limit(50),
  ),
);

export const createAnnouncement = (create: NewAnnouncement, publish: boolean) =>
  unwrap(callApi("announcement-publish", { create, publish }));

export const publishDraft = (id: string) => unwrap(callApi("announcement-publish", { id, publish: true }));

export const revokeAnnouncement = (id: string) => unwrap(callApi("announcement-revoke", { id }));
