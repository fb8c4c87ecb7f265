/** A block of code, or a letter that is drafted: what a model sets apart is often all that was asked for. */
const FENCED = /```(?: ?[\w+#.-]*[ \t]*\n)?([\s\S]*?)\n?```/g;
const TOOL_CALL =
  /^```\s*tool_|\$\$function_code|\b(?:default_api\.|send_platform_reply\b)|\{\s*"(?:intent|tool_calls?)"|"(?:tool|name)"\s*:\s*"[\w.-]+",\s*"(?:arguments|args|tool_input)"\s*:\s*\{/;

const TOOL_TRACES = [
  /\(?\$\$function_code[\s\S]*?(?=\n\s*\n|$)/g,
  /\b(?:print\s*\(\s*)?(?:default_api\.|send_platform_reply\s*\()[\s\S]*?(?=\n\s*\n|$)/g,
  /\{\s*"intent"[\s\S]*?\}\s*\}/g,
  /\{\s*"intent"[\s\S]*?\}/g,
];

/** A model's reply without traces of its tool calls; the reply as it is when nothing else would be left. */
export function cleanAIText(text: string): string {
  const unfenced = text.replace(FENCED, (block, inside) => (TOOL_CALL.test(block) ? "" : inside));
  return TOOL_TRACES.reduce((rest, trace) => rest.replace(trace, ""), unfenced).trim() || text;
}
