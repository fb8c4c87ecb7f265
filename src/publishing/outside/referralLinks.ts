/*
 * Builds the join link for a Zumi number and a share link that adds URL-encoded campaign
 * parameters.
 */
import { WEB_APP_ORIGIN } from "@/core/settings";

export const inviteLink = (zumiNumber: string) =>
  `${WEB_APP_ORIGIN}/join?ref=${encodeURIComponent(zumiNumber)}`;

export const buildReferralShareUrl = (zumiNumber: string, platformId: string) =>
  `${inviteLink(zumiNumber)}&utm_source=${encodeURIComponent(platformId)}&utm_medium=share&utm_campaign=myai`;
