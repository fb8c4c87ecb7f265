import { z } from "zod";

/** One message of the socket protocol. `ref` pairs a reply with its request, `joinRef` names one join. */
export type Frame = {
  joinRef: string | null;
  ref: string | null;
  topic: string;
  event: string;
  payload: unknown;
};

/** A request that the service turns down. Its message is meant for the client. */
export class Refusal extends Error {}

const textFrame = z.tuple([
  z.string().nullable(),
  z.string().nullable(),
  z.string(),
  z.string(),
  z.unknown(),
]);

const BROADCAST_FROM_CLIENT = 3;
const BROADCAST_TO_CLIENT = 4;
const RAW_PAYLOAD = 0;

export function decodeText(data: Buffer): Frame {
  const [joinRef, ref, topic, event, payload] = textFrame.parse(JSON.parse(data.toString()));
  return { joinRef, ref, topic, event, payload };
}

/** Clients send broadcasts as: kind, five lengths, the payload's encoding, the five texts, the payload. */
export function decodeBinary(data: Buffer): Frame {
  if (data[0] !== BROADCAST_FROM_CLIENT) throw new Refusal("Unknown kind of frame");
  let offset = 7;
  const [joinRef = "", ref = "", topic = "", event = ""] = [1, 2, 3, 4, 5].map((lengthAt) => {
    const start = offset;
    offset += data.readUInt8(lengthAt);
    return data.toString("latin1", start, offset);
  });
  const body = data.subarray(offset);
  const payload: unknown = data[6] === RAW_PAYLOAD ? body : JSON.parse(body.toString());
  return { joinRef, ref, topic, event: "broadcast", payload: { event, payload } };
}

export function encode({ joinRef, ref, topic, event, payload }: Frame): string {
  return JSON.stringify([joinRef, ref, topic, event, payload]);
}

export function encodeBroadcast(topic: string, event: string, payload: unknown): string | Buffer {
  if (!(payload instanceof Uint8Array)) {
    const message = { type: "broadcast", event, payload };
    return encode({ joinRef: null, ref: null, topic, event: "broadcast", payload: message });
  }
  const names = [Buffer.from(topic), Buffer.from(event)];
  const header = Buffer.of(BROADCAST_TO_CLIENT, ...names.map((name) => name.length), 0, RAW_PAYLOAD);
  return Buffer.concat([header, ...names, payload]);
}
