import { Hono } from "hono";
import type { HostContext, Service } from "../context.ts";
import { connect } from "../database/openDatabase.ts";
import { adminRoutes } from "./adminRoutes.ts";
import { challengeRoutes } from "./challengeRoutes.ts";
import { Refusal } from "./refusals.ts";
import { sessionRoutes } from "./sessionRoutes.ts";
import { signUpRoutes } from "./signUpRoutes.ts";

export async function startAuth(host: HostContext): Promise<Service> {
  // A pool of its own: it waits for the hook that sends codes, and the hook's stand-ins need connections.
  const sql = connect(host.databaseUrl, 16, "supabase_auth_admin");
  const context = { ...host, sql };
  const routes = new Hono()
    .route("/", sessionRoutes(context))
    .route("/", signUpRoutes(context))
    .route("/", challengeRoutes(context))
    .route("/admin", adminRoutes(context))
    .all("*", ({ req }) => {
      throw new Refusal("validation_failed", `The local backend does not support ${req.method} ${req.path}`);
    })
    .onError((error) => {
      if (error instanceof Refusal) return error.toResponse();
      // Most often a failing trigger on auth.users. The client drops the body of a 500, so it is logged.
      console.error("[auth]", error);
      return new Refusal("unexpected_failure").toResponse();
    });
  return { routes, stop: () => sql.end({ timeout: 1 }) };
}
