import type { Context } from "../_shared/serverFunction.ts";

export type Text = { en: string; zh: string };

/** What is written into a user's chat, in the language in which they use the app. */
export async function inLanguageOf({ sql }: Pick<Context, "sql">, user_id: string, text: Text) {
  const [profile] = await sql`select language from user_profiles where user_id = ${user_id}`;
  return profile?.language === "zh" ? text.zh : text.en;
}
