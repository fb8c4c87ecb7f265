/*
 * Holds the prompts and framings of the template pictures, and finds or draws one of them in the
 * avatars bucket. The template id and the framing alone make up a picture's path, so the lookup
 * and the upload agree without a record of their own.
 */
import type { Sql } from "postgres";
import type { BackendClient } from "../../_shared/clients.ts";
import { drawPicture } from "../../_shared/files/vendorFiles.ts";
import type { ImagePort, ImageShape } from "../../_shared/ports/image.ts";

/** The look of each template, by the id that the client's catalogue gives it. */
export const BASE_PROMPTS = new Map([
  [
    "realistic-female",
    "Photorealistic portrait of an Asian woman in her late twenties, shoulder-length black hair, cream knit sweater, gentle smile, soft studio light, light grey gradient background",
  ],
  [
    "realistic-male",
    "Photorealistic portrait of an Asian man in his early thirties, short black hair, light stubble, navy casual shirt, relaxed smile, soft studio light, light grey gradient background",
  ],
  [
    "business-female",
    "Photorealistic businesswoman in her early thirties, bob haircut, charcoal blazer over a white silk blouse, confident smile, office background out of focus, executive headshot",
  ],
  [
    "business-male",
    "Photorealistic businessman in his mid thirties, neat short hair, charcoal suit, white shirt and dark blue tie, assured look, office background out of focus, executive headshot",
  ],
  [
    "anime",
    "Cel-shaded character, violet-lit eyes, silver-blue hair, futuristic black and cyan uniform, among cherry blossom petals, modern Japanese animation style",
  ],
  [
    "abstract",
    "Flat vector figure made of circles, squares and triangles, mint green and warm cream only, no facial features, white background",
  ],
  [
    "emoji",
    "Rounded 3D emoji-style character, big friendly eyes, warm smile, soft light, coral-pink gradient background",
  ],
  [
    "mascot",
    "Friendly anthropomorphic fox mascot, cheerful expression, warm orange gradient background, 3D illustration style",
  ],
]);

/**
 * The Framing type and the input check of generateAvatarTemplates both derive from this list. A
 * name added here needs an entry in SHOTS too, or the Record no longer type-checks.
 */
export const FRAMINGS = ["head", "half", "full"] as const;

type Framing = (typeof FRAMINGS)[number];

const SHOTS: Record<Framing, { shape: ImageShape; shot: string }> = {
  head: { shape: "square", shot: "head and shoulders, centred" },
  half: { shape: "portrait", shot: "from the waist up, centred" },
  full: { shape: "tall", shot: "standing, from head to toe, centred with room on both sides" },
};

/**
 * For anime and head this gives templates/anime/head.png. If the form changes, pictures stored
 * under the old one are no longer found and get drawn again.
 */
const pathOf = (templateId: string, framing: Framing) => `templates/${templateId}/${framing}.png`;

export async function hasTemplatePicture(sql: Sql, templateId: string, framing: Framing) {
  // Selects no columns, since the number of rows is answer enough.
  const found = await sql`
    select from storage.objects where bucket_id = 'avatars' and name = ${pathOf(templateId, framing)}`;
  return found.length > 0;
}

export async function drawTemplatePicture(
  admin: BackendClient,
  image: ImagePort,
  templateId: string,
  framing: Framing,
) {
  const { shape, shot } = SHOTS[framing];
  // An id without a prompt would put the word "undefined" here, so callers must pass a key of
  // BASE_PROMPTS.
  const prompt = `${BASE_PROMPTS.get(templateId)}, ${shot}, no text`;
  const png = await drawPicture(image, { prompt, shape });
  // Without upsert, a forced redraw would fail on the path that is already taken.
  const { error } = await admin.storage
    .from("avatars")
    .upload(pathOf(templateId, framing), png, { upsert: true });
  // The storage client returns its error instead of throwing it. Thrown here, it reaches the
  // caller's catch and the picture is not reported as ok.
  if (error) throw error;
}
