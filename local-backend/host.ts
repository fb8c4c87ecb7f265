import { getRequestListener } from "@hono/node-server";
import { Hono } from "hono";
import { cors } from "hono/cors";
import { mediaRoutes } from "../media-service/service.ts";
import { mediaServicePort } from "../supabase/functions/_shared/adapters/mediaService.ts";
import { realAdapters } from "../supabase/functions/_shared/ports/ports.ts";
import type { Settings } from "../supabase/functions/_shared/settings.ts";
import { startAuth } from "./auth/service.ts";
import type { HostContext, Service } from "./context.ts";
import { openDatabase } from "./database/openDatabase.ts";
import type { DataFolder } from "./dataFolder.ts";
import { startFunctions } from "./functions.ts";
import { startJobTimer } from "./jobs.ts";
import { listen } from "./listen.ts";
import { startRealtime } from "./realtime/service.ts";
import { startRest } from "./rest/service.ts";
import { runSeeds } from "./runSeeds.ts";
import { CARD_PATH, startCardStandIn } from "./stand-ins/cardPayment.ts";
import { startStandInPages } from "./stand-ins/pages/service.ts";
import { RECOGNITION_PATH, startRecognitionStandIn } from "./stand-ins/speech/recognition.ts";
import { standInPorts } from "./stand-ins/standInPorts.ts";
import { startStorage } from "./storage/service.ts";
import { thisComputerOnly } from "./thisComputerOnly.ts";
import { createTokens } from "./tokens.ts";

const SERVICES: Record<string, (context: HostContext) => Promise<Service>> = {
  "/auth/v1": startAuth,
  "/rest/v1": startRest,
  "/functions/v1": startFunctions,
  "/media": async ({ serviceKey, settings }) => ({
    routes: mediaRoutes({ secret: serviceKey, ffmpegPath: settings.FFMPEG_PATH }),
  }),
  "/outbox": startStandInPages,
  [CARD_PATH]: startCardStandIn,
  [RECOGNITION_PATH]: startRecognitionStandIn,
  "/realtime/v1": startRealtime,
  "/storage/v1": startStorage,
};

/** The services that the app calls across origins. Server functions answer for themselves, as when deployed. */
const CROSS_ORIGIN = ["/auth/v1/*", "/rest/v1/*", "/storage/v1/*", "/realtime/v1/*", CARD_PATH];

export type HostOptions = {
  folder: DataFolder;
  appUrl: string;
  settings: Settings;
  /** For tests: the data need not survive a power cut, and jobs run only when called by name. */
  throwaway: boolean;
  /** False for a test that needs none of the demo users, since seeding takes most of a first start. */
  seeded?: boolean;
};

/** What a script or a test needs to reach a running backend. */
export type BackendAddress = Pick<HostContext, "appUrl" | "url" | "anonKey" | "serviceKey" | "databaseUrl">;

/** Starts PostgreSQL and, on one port, everything that a hosted project would serve. */
export async function startHost({ folder, appUrl, settings, throwaway, seeded = true }: HostOptions) {
  await using running = new AsyncDisposableStack();
  const { sql, databaseUrl, close } = await openDatabase(folder, { throwaway });
  running.defer(close);

  const listener = await listen(folder.lastPort("backend"));
  folder.rememberPort("backend", listener.port);
  running.defer(listener.close);

  const tokens = await createTokens(folder.jwtSecret);
  const address: BackendAddress = {
    appUrl,
    url: `http://127.0.0.1:${listener.port}`,
    ...tokens.apiKeys,
    databaseUrl,
  };
  const media = mediaServicePort(`${address.url}/media`, address.serviceKey);
  const ports = { media, ...standInPorts({ sql, url: address.url, media }), ...realAdapters(settings) };
  const isDeveloped = !throwaway;
  const context: HostContext = { ...address, sql, dataDir: folder.dir, tokens, ports, settings, isDeveloped };

  const app = new Hono().use(thisComputerOnly);
  const allowOrigins = cors({ exposeHeaders: ["*"], maxAge: 3600 });
  for (const path of CROSS_ORIGIN) app.use(path, allowOrigins);

  const services = new Map<string, Service>();
  for (const [path, start] of Object.entries(SERVICES)) {
    const service = await start(context);
    running.defer(() => service.stop?.());
    services.set(path, service);
    app.route(path, service.routes);
  }
  listener.server.on("request", getRequestListener(app.fetch, { overrideGlobalObjects: false }));
  listener.server.on("upgrade", (request, socket, head) => {
    const [, service] = [...services].find(([path]) => request.url?.startsWith(`${path}/`)) ?? [];
    if (service?.upgrade) service.upgrade(request, socket, head);
    else socket.destroy();
  });

  if (seeded) await runSeeds(context);
  if (!throwaway) running.defer(startJobTimer(context));

  const started = running.move();
  return { address, stop: () => started.disposeAsync() };
}
