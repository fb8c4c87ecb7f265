const TOOL_TRACES = [
  /```[\s\S]*?```/g,
  /\(?\$\$function_code[\s\S]*?(?=\n\s*\n|$)/g,
  /\b(?:default_api\.|(?:print|send_platform_reply)\s*\()[\s\S]*?(?=\n\s*\n|$)/g,
  /\{\s*"intent"[\s\S]*?\}\s*\}/g,
  /\{\s*"intent"[\s\S]*?\}/g,
];

/** A model's reply without traces of its tool calls; the reply as it is when nothing else would be left. */
export function cleanAIText(text: string): string {
  return TOOL_TRACES.reduce((rest, trace) => rest.replace(trace, ""), text).trim() || text;
}
