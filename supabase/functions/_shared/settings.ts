/** The environment of the server functions. `.env.example` explains every entry. */
export type Settings = Readonly<Record<string, string | undefined>>;
