/*
 * Sends each media job as a form to a separate service and gives back its result, as a blob or,
 * for a measurement, a number. A job that the service turns down becomes a Refusal with the
 * service's own code and message.
 */
import { z } from "zod";
import type { MediaPort } from "../ports/media.ts";
import { Refusal } from "../Refusal.ts";
import type { Settings } from "../settings.ts";
import { vendorFetch } from "./vendorFetch.ts";

const REFUSED = 400;
const refusalSchema = z.object({ error: z.object({ code: z.string(), message: z.string() }) });

type Fields = Record<string, Blob | Blob[] | string | number | undefined>;

function formOf(fields: Fields) {
  const form = new FormData();
  for (const [name, values] of Object.entries(fields)) {
    // An undefined field is left out, a list repeats its name for each item in order, and a zero
    // is kept as "0".
    for (const value of [values ?? []].flat())
      form.append(name, value instanceof Blob ? value : String(value));
  }
  return form;
}

/** Calls the service in `media-service/`: a hosted function cannot start ffmpeg itself. */
export function mediaServicePort(url: string, secret: string): MediaPort {
  const call = (action: string) => async (fields: Fields) => {
    const request = { method: "POST", headers: { Authorization: `Bearer ${secret}` }, body: formOf(fields) };
    // A 400 has to come back as a reply, because its body says why the job was refused.
    const response = await vendorFetch("media", `${url}/${action}`, request, [REFUSED]);
    if (response.ok) return response.blob();
    const { error } = refusalSchema.parse(await response.json());
    throw new Refusal(error.code, error.message);
  };
  return {
    mix: call("mix"),
    join: call("join"),
    makeClip: call("clip"),
    poster: call("poster"),
    measure: async (request) => Number(await (await call("measure")(request)).text()),
  };
}

/**
 * One ending slash is dropped, as each call adds its own.
 */
export function mediaServiceAdapters({ MEDIA_SERVICE_URL: url, MEDIA_SERVICE_SECRET: secret }: Settings) {
  return url && secret ? { media: mediaServicePort(url.replace(/\/$/, ""), secret) } : {};
}
