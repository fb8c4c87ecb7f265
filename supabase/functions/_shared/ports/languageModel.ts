export type Turn = { role: "system" | "user" | "assistant"; content: string };

export type Prompt = {
  turns: Turn[];
  /** Asks for one JSON object. The caller still parses it, and copes with an empty one. */
  json?: boolean;
};

export type LanguageModelPort = {
  complete(prompt: Prompt): Promise<string>;
  stream(prompt: Prompt): AsyncIterable<string>;
};
