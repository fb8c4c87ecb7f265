import { z } from "zod";
import { Refusal } from "../../_shared/Refusal.ts";
import { modelText } from "../askModel.ts";

export const LONGEST_FILM_SECONDS = 180;
const MOST_SHOTS = 36;

export const shotSchema = z.object({
  scene: modelText(300),
  prompt: modelText(1500),
  duration: z.number().positive(),
});
export type Shot = z.infer<typeof shotSchema>;

/** Full-length shots, and a shorter one for the rest. */
export function shotLengths(total: number, longest: number): number[] {
  return Array.from({ length: Math.ceil(total / longest) }, (_, index) =>
    Math.min(longest, total - index * longest),
  );
}

/** The shots of a project. Its owner wrote the list and every shot is paid for, so it is not trusted. */
export function admitShotlist(shotlist: unknown): Shot[] {
  const shots = z.array(shotSchema).min(1).safeParse(shotlist).data;
  if (!shots) throw new Refusal("unusable_shotlist");
  const seconds = shots.reduce((sum, { duration }) => sum + duration, 0);
  if (shots.length > MOST_SHOTS || seconds > LONGEST_FILM_SECONDS) throw new Refusal("film_too_long");
  return shots;
}
