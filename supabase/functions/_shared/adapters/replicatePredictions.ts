import { z } from "zod";
import { Refusal } from "../Refusal.ts";
import { vendorFetch } from "./vendorFetch.ts";

const API = "https://api.replicate.com/v1";
const NO_CREDIT = 402;

const predictionSchema = z.object({
  id: z.string(),
  status: z.enum(["starting", "processing", "succeeded", "failed", "canceled", "aborted"]),
  /** The address of the file. Some models give a list. */
  output: z.union([z.string(), z.array(z.string()).transform(([first]) => first)]).nullish(),
  error: z.unknown().optional(),
});

/** Whether a prediction failed over what it was asked for, or over what it would have shown. */
export const isOverContent = (error: unknown) =>
  /sensitive|nsfw|safety|moderat|prohibited|inappropriate/i.test(String(error));

/** Replicate's predictions API, for whichever model. */
export function replicatePredictions(token: string) {
  async function ask(method: "GET" | "POST", path: string, body?: object) {
    const headers = { authorization: `Bearer ${token}`, "content-type": "application/json" };
    const request = { method, headers, body: body && JSON.stringify(body) };
    const reply = await vendorFetch("generation", `${API}/${path}`, request, [NO_CREDIT]);
    if (reply.status === NO_CREDIT) throw new Refusal("INSUFFICIENT_CREDIT");
    return predictionSchema.parse(await reply.json());
  }
  return {
    start: (model: string, input: object) => ask("POST", `models/${model}/predictions`, { input }),
    get: (id: string) => ask("GET", `predictions/${encodeURIComponent(id)}`),
    cancel: (id: string) => ask("POST", `predictions/${encodeURIComponent(id)}/cancel`),
  };
}
