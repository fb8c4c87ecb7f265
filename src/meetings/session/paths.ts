/*
 * Builds the paths within the app and the full links that are shared outside it.
 */
import { settings, WEB_APP_ORIGIN } from "@/core/settings";

export const JOIN_PATH = "/home/activity/join";
/**
 * The id is encoded so that a slash or question mark in it can't change the route.
 */
export const roomPath = (sessionId: string) => `/home/activity/${encodeURIComponent(sessionId)}`;
export const detailsPath = (sessionId: string) => `${roomPath(sessionId)}/details`;

/** Admits whoever opens it. */
export const inviteLink = (sessionId: string) => `${WEB_APP_ORIGIN}/activity/${sessionId}`;
/** Still asks for the password. */
export const joinLink = (meetingNumber: string) => `${WEB_APP_ORIGIN}${JOIN_PATH}?n=${meetingNumber}`;

/**
 * Falls back to the web app where no download address is set.
 */
export const PUBLIC_SITE = settings.appDownloadUrl ?? WEB_APP_ORIGIN;
