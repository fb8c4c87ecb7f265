/*
 * Derives the session's types from its database row, leaving out current_audience.
 */
import type { Row } from "@/core/backend/client";

export type ActivitySession = Omit<Row<"act_sessions">, "current_audience">;
export type SessionStatus = ActivitySession["status"];
export type SessionKind = ActivitySession["session_type"];

/**
 * Live and paused sessions are neither over nor upcoming.
 */
export const isOver = (status: SessionStatus) => status === "ended" || status === "cancelled";
export const isUpcoming = (status: SessionStatus) => status === "draft" || status === "scheduled";
