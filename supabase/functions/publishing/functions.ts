/*
 * Collects the publishing endpoints for the router: those that users call, the public download,
 * and the two jobs that look up lost publications and retry removals.
 */
import { copyMedia } from "./copyMedia.ts";
import { downloadProxy } from "./downloadProxy.ts";
import { findLostPublications } from "./findLostPublications.ts";
import { mixSound } from "./mixSound.ts";
import { publishOutside } from "./publishOutside.ts";
import { takeBackOutsidePosts } from "./takeBackOutsidePosts.ts";

export const publishingFunctions = [
  copyMedia,
  downloadProxy,
  findLostPublications,
  mixSound,
  publishOutside,
  takeBackOutsidePosts,
];
