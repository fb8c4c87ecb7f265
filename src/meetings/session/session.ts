import type { Row } from "@/core/backend/client";

export type ActivitySession = Row<"act_sessions">;
export type SessionStatus = ActivitySession["status"];
export type SessionKind = ActivitySession["session_type"];

export const isOver = (status: SessionStatus) => status === "ended" || status === "cancelled";
export const isUpcoming = (status: SessionStatus) => status === "draft" || status === "scheduled";
