import { BASE_PROMPTS, drawTemplatePicture, FRAMINGS } from "../functions/assistant/avatars/templates.ts";
import type { SeedContext } from "./context.ts";

/** A real image service is slow and charges: there, the template dialog's button asks for the pictures. */
export async function seedAvatarTemplates({ admin, ports: { image } }: SeedContext) {
  if (!image.isStandIn) return;
  await Promise.all(
    [...BASE_PROMPTS.keys()].flatMap((id) =>
      FRAMINGS.map((framing) => drawTemplatePicture(admin, image, id, framing)),
    ),
  );
}
