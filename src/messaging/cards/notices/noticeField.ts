import * as z from "zod/mini";

/** A field of a notice's metadata, as a text. One that is missing or malformed is empty. */
export const noticeField = z.catch(z.pipe(z.union([z.string(), z.number()]), z.transform(String)), "");
