/**
 * Answers with a server-sent event stream that has one "data:" line for each text that `write` sends. The
 * writing does not wait for its reader, and goes on when they leave: hand `written` to `afterReply`.
 */
export function eventStream(write: (send: (text: string) => void) => Promise<void>) {
  const encoder = new TextEncoder();
  let reader: ReadableStreamDefaultController<Uint8Array> | undefined;
  const body = new ReadableStream<Uint8Array>({
    start(controller) {
      reader = controller;
    },
    cancel() {
      reader = undefined;
    },
  });
  const written = write((text) => reader?.enqueue(encoder.encode(`data: ${text}\n\n`))).then(
    () => reader?.close(),
    (error) => {
      reader?.error(error);
      throw error;
    },
  );
  const headers = { "content-type": "text/event-stream", "cache-control": "no-cache" };
  return { response: new Response(body, { headers }), written };
}
