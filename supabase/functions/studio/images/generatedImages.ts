import { isOwnPublicFile, storePublicFile } from "../../_shared/files/publicFiles.ts";
import { drawPicture } from "../../_shared/files/vendorFiles.ts";
import type { ImagePort, ImageRequest } from "../../_shared/ports/image.ts";
import type { Context } from "../../_shared/serverFunction.ts";

/** Draws a picture and gives its address. The name is random, so that it tells nothing of its project. */
export async function generateImage(
  { admin, port }: Pick<Context, "admin"> & { port(name: "image"): ImagePort },
  request: ImageRequest,
) {
  const png = await drawPicture(port("image"), request);
  return storePublicFile(admin, "generated-images", `${crypto.randomUUID()}.png`, png);
}

export type Attachment = { file_url: string; file_type: string; role: string; name: string | null };

/** The user writes an attachment's address, so only files of our own storage count. */
export async function attachmentsOf(
  context: Pick<Context, "sql" | "url">,
  taskId: string,
): Promise<Attachment[]> {
  const rows = await context.sql<Attachment[]>`
    select file_url, file_type, role, metadata ->> 'filename' as name from task_attachments where task_id = ${taskId}
    order by order_index, created_at limit 50`;
  return rows.filter(({ file_url }) => URL.canParse(file_url) && isOwnPublicFile(new URL(file_url), context));
}
