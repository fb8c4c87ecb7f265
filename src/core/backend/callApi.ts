import type * as z from "zod/mini";
import { settings } from "../settings";
import {
  type ApiResult,
  failure,
  failureFromException,
  failureFromReply,
  resultFromPayload,
} from "./apiResult";
import { sendAsCaller, sessionToken, supabase } from "./client";
import type { DataOf, FunctionName, InputOf } from "./serverFunctions";

interface CallOptions {
  /** Sends the request even when nobody is signed in. */
  allowAnonymous?: boolean;
  headers?: Record<string, string>;
  signal?: AbortSignal;
}

/** A form goes as multipart, any other body as JSON. Without a body the request is a GET. */
type FetchOptions<Input> = CallOptions &
  ({ body: Input | FormData; query?: undefined } | { query: Input; body?: undefined });

const SIGNED_OUT = failure({ code: "UNAUTHORIZED", message: "请先登录后再继续操作" });

async function invoke(name: string, body: object, options: CallOptions): Promise<ApiResult> {
  if (!options.allowAnonymous && !(await sessionToken())) return SIGNED_OUT;
  const { headers, signal } = options;
  const { data, error, response } = await supabase.functions.invoke(name, { body, headers, signal });
  return error ? failureFromReply(name, response, error) : resultFromPayload(data);
}

/**
 * Calls a server function as the signed-in user, and never rejects. Name, body and data have the types of
 * the function itself. A `schema` is for data that these leave open: any of another shape is a failure.
 */
export function callApi<Name extends FunctionName, Schema extends z.ZodMiniType | undefined = undefined>(
  name: Name,
  body: InputOf<Name>,
  options?: CallOptions & { schema?: Schema },
): Promise<ApiResult<DataOf<Name, Schema>>>;
export async function callApi(
  name: string,
  body: object,
  { schema, ...options }: CallOptions & { schema?: z.ZodMiniType } = {},
): Promise<ApiResult> {
  const result = await invoke(name, body, options).catch(failureFromException);
  if (result.error || !schema) return result;

  const parsed = schema.safeParse(result.data);
  if (parsed.success) return { ...result, data: parsed.data };
  console.error("[core/backend] a server function's reply was malformed:", name, parsed.error.issues);
  return failure({ code: "INTERNAL_ERROR", message: "Unexpected reply", details: result.data }, result.meta);
}

/**
 * A plain HTTP call, for a server function that streams, takes or returns files, or answers GET.
 * The data is the unread response; failures are those of `callApi`. `status` is missing without a reply.
 */
export async function fetchFunction<Name extends FunctionName>(
  name: Name,
  options: FetchOptions<InputOf<Name>>,
): Promise<ApiResult<Response> & { status?: number }> {
  const { body, query, signal } = options;
  try {
    if (!options.allowAnonymous && !(await sessionToken())) return SIGNED_OUT;

    const url = new URL(`${settings.backendUrl}/functions/v1/${name}`);
    url.search = new URLSearchParams(Object.entries(query ?? {})).toString();
    const isForm = body instanceof FormData;
    const response = await sendAsCaller((token) =>
      fetch(url, {
        method: body ? "POST" : "GET",
        headers: {
          apikey: settings.publicApiKey,
          Authorization: `Bearer ${token}`,
          ...(body && !isForm && { "Content-Type": "application/json" }),
          ...options.headers,
        },
        body: isForm ? body : JSON.stringify(body),
        signal,
      }),
    );
    const { ok, status } = response;
    if (ok) return { data: response, meta: null, error: null, status };
    return { ...(await failureFromReply(name, response)), status };
  } catch (exception) {
    return failureFromException(exception);
  }
}
