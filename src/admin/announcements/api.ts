import { consoleQuery } from "@/core/admin/consoleQuery";
import { callApi } from "@/core/backend/callApi";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { readAllRows } from "@/core/backend/rows";
import type { InputOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";
import { openFirst } from "../panelKit/data/openFirst";

export type Announcement = Row<"platform_announcements">;

type NewAnnouncement = Extract<InputOf<"announcement-publish">, { create: object }>["create"];
export type Severity = NonNullable<NewAnnouncement["severity"]>;

const OPEN = ["live", "draft"];
export const isOpen = ({ status }: Announcement) => OPEN.includes(status);

export const announcementsQuery = consoleQuery("announcements", ["announcements"], async () =>
  openFirst(
    await readAllRows(() =>
      supabase.from("platform_announcements").select().order("created_at", { ascending: false }).order("id"),
    ),
    OPEN,
  ),
);

export const newAnnouncement = defineDeed("announcement", () => ({
  act: (order: { create: NewAnnouncement; publish: boolean }, idempotency_key) =>
    unwrap(callApi("announcement-publish", { ...order, idempotency_key })),
}));

export const publishDraft = (id: string) => unwrap(callApi("announcement-publish", { id, publish: true }));

export const revokeAnnouncement = (id: string) => unwrap(callApi("announcement-revoke", { id }));
