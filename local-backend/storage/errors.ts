import postgres from "postgres";
import { z } from "zod";

export class StorageError extends Error {
  readonly status: number;

  constructor(status: number, message: string) {
    super(message);
    this.status = status;
  }
}

/** Also the answer for an object that the caller may not see, so that names cannot be probed. */
export const objectNotFound = () => new StorageError(404, "Object not found");

export function errorResponse(error: Error): Response {
  const { status, message } = explain(error);
  return Response.json({ statusCode: String(status), error: message, message }, { status });
}

function explain(error: Error): { status: number; message: string } {
  if (error instanceof StorageError) return error;
  if (error instanceof z.ZodError) return { status: 400, message: z.prettifyError(error) };
  if (error instanceof SyntaxError) return { status: 400, message: "The request holds malformed JSON" };
  if (error instanceof postgres.PostgresError) {
    const [rowRule] = /^new row violates row-level security policy/.exec(error.message) ?? [];
    if (error.code === "42501") return { status: 403, message: rowRule ?? error.message };
    if (error.code === "23505") return { status: 409, message: "The resource already exists" };
    // Like the hosted service, which tells no other message of the database's.
    return { status: 500, message: `database error, code: ${error.code}` };
  }
  console.error("Storage could not answer a request:", error);
  return { status: 500, message: "The request failed" };
}
