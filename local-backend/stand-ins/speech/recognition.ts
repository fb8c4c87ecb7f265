import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import type { Sql } from "postgres";
import { type WebSocket, WebSocketServer } from "ws";
import { z } from "zod";
import { VOICE_SCRIPT_EN } from "../../../supabase/functions/_shared/catalogues/voiceScript.ts";
import type { SpeechToTextPort } from "../../../supabase/functions/_shared/ports/speechToText.ts";
import { Refusal } from "../../../supabase/functions/_shared/Refusal.ts";
import type { HostContext, Service } from "../../context.ts";
import { record } from "../records.ts";
import { takePhrase } from "./phraseQueue.ts";

export const RECOGNITION_PATH = "/stand-ins/recognition";

/** About half a second of audio goes into each phrase, so phrases come one at a time, as spoken ones do. */
const CHUNKS_PER_PHRASE = 6;

const input = { message_type: z.literal("input_audio_chunk"), sample_rate: z.literal(16_000) };
const audioChunk = z.union([
  z.object({ ...input, audio_base_64: z.base64().min(1), commit: z.literal(false).default(false) }),
  /** Has the phrase finished that is being heard. */
  z.object({ ...input, audio_base_64: z.literal(""), commit: z.literal(true) }),
]);

/**
 * Sends the vendor's own client to the local host, with a token that is good for one session. In a recording it hears
 * the script of the voice clone, or the phrase queued for the user. One with "[fail]" has it fail.
 */
export function speechToTextStandIn(sql: Sql, url: string): SpeechToTextPort {
  return {
    async issueToken({ userId }) {
      const token = `stand-in-${randomUUID()}`;
      await sql`insert into stand_ins.recognition_tokens (token, user_id) values (${token}, ${userId})`;
      return { token, baseUri: `${url.replace(/^http/, "ws")}${RECOGNITION_PATH}` };
    },
    async transcribe({ userId, recording }) {
      await record(sql, "speechToText", { userId, bytes: recording.size });
      const heard = (await takePhrase(sql, userId, null)) ?? VOICE_SCRIPT_EN;
      if (heard.includes("[fail]"))
        throw new Refusal("UPSTREAM_ERROR", "The recognition stand-in was asked to fail.");
      return heard;
    },
  };
}

/** Recognises nothing: as long as well-formed audio arrives, it commits the phrases queued for the user. */
async function serveSession(sql: Sql, socket: WebSocket, query: URLSearchParams) {
  const send = (message: object) => socket.send(JSON.stringify(message));
  const [ticket] = await sql<{ user_id: string }[]>`
    delete from stand_ins.recognition_tokens where token = ${query.get("token")} returning user_id`;
  if (!ticket) {
    send({ message_type: "auth_error", error: "Unknown or used token" });
    return socket.close(1008);
  }
  await record(sql, "speechToText", { userId: ticket.user_id, languageCode: query.get("language_code") });
  send({ message_type: "session_started", session_id: randomUUID() });

  let chunks = 0;
  socket.on("message", async (data) => {
    try {
      const { commit } = audioChunk.parse(JSON.parse(String(data)));
      if ((!commit && ++chunks % CHUNKS_PER_PHRASE !== 0) || socket.readyState !== socket.OPEN) return;
      const text = await takePhrase(sql, ticket.user_id, commit);
      if (text || commit) send({ message_type: "committed_transcript", text: text ?? "" });
    } catch (error) {
      send({ message_type: "input_error", error: String(error) });
    }
  });
}

export async function startRecognitionStandIn({ sql, url }: HostContext): Promise<Service> {
  const sockets = new WebSocketServer({ noServer: true });
  return {
    routes: new Hono(),
    upgrade: (request, socket, head) =>
      sockets.handleUpgrade(request, socket, head, (client) => {
        client.on("error", () => client.terminate());
        serveSession(sql, client, new URL(request.url ?? "", url).searchParams).catch(() =>
          client.close(1011),
        );
      }),
    async stop() {
      for (const client of sockets.clients) client.terminate();
    },
  };
}
