import { z } from "zod";
import { userFunction } from "../_shared/serverFunction.ts";

export const scribeToken = userFunction({
  name: "elevenlabs-scribe-token",
  input: z.object({}),
  // An AI call opens a session for every turn.
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ port, user }) {
    const { token, baseUri } = await port("speechToText").issueToken({ userId: user.id });
    return { token, base_uri: baseUri };
  },
});
