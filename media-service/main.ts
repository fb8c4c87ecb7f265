/*
 * Starts the media service on the loopback address, with settings from the environment. It stops
 * at once without a secret.
 */
import { serve } from "@hono/node-server";
import { describeFfmpeg } from "./ffmpeg.ts";
import { mediaRoutes } from "./service.ts";

const { MEDIA_SERVICE_SECRET: secret, MEDIA_SERVICE_PORT: port, FFMPEG_PATH: ffmpegPath } = process.env;

if (!secret) {
  console.error("Set MEDIA_SERVICE_SECRET to the secret that the server functions have.");
  process.exit(1);
}

/**
 * Awaited before the port opens, so an ffmpeg that cannot run ends the start instead of failing
 * requests.
 */
const ffmpeg = await describeFfmpeg(ffmpegPath);
const { fetch } = mediaRoutes({ secret, ffmpegPath });
serve({ fetch, hostname: "127.0.0.1", port: Number(port || 8790) }, (address) =>
  console.log(`The media service listens on http://127.0.0.1:${address.port}. It runs ${ffmpeg}.`),
);
