/** Any origin may call: a caller is known by their token, never by a cookie. */
export async function withCors(request: Request, answer: () => Promise<Response>): Promise<Response> {
  if (request.method === "OPTIONS") {
    return new Response(null, {
      status: 204,
      headers: {
        "access-control-allow-origin": "*",
        "access-control-allow-methods": "GET, POST",
        "access-control-allow-headers": request.headers.get("access-control-request-headers") ?? "",
        "access-control-max-age": "3600",
      },
    });
  }
  const reply = await answer();
  const response = new Response(reply.body, reply);
  response.headers.set("access-control-allow-origin", "*");
  response.headers.set("access-control-expose-headers", [...reply.headers.keys()].join(", "));
  return response;
}
