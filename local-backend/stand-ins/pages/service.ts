import { Hono } from "hono";
import { csrf } from "hono/csrf";
import { secureHeaders } from "hono/secure-headers";
import type { HostContext, Service } from "../../context.ts";
import { checkoutPage } from "./checkout.ts";
import { gmailPage } from "./gmail.ts";
import { layout } from "./layout.ts";
import { messengersPage } from "./messengers.ts";
import { outboxPage } from "./outbox.ts";
import type { StandInPage } from "./page.ts";
import { socialPostingPage } from "./socialPosting.ts";
import { speechPage } from "./speech.ts";

/** A stand-in that needs controls adds its page here, and gets a tab. */
const pages: StandInPage[] = [
  outboxPage,
  messengersPage,
  gmailPage,
  checkoutPage,
  speechPage,
  socialPostingPage,
];

export async function startStandInPages(context: HostContext): Promise<Service> {
  const routes = new Hono().use(
    csrf(),
    secureHeaders({
      contentSecurityPolicy: { scriptSrc: ["'none'"], frameAncestors: ["'none'"] },
      // The default hides the origin of our own form posts, too.
      referrerPolicy: "same-origin",
    }),
  );
  for (const page of pages) {
    const tabs = pages.map(({ title, path }) => ({
      title,
      href: `/outbox${path}`,
      current: path === page.path,
    }));
    routes.route(
      page.path,
      page.routes(context, (content) => layout(page.title, tabs, content)),
    );
  }
  return { routes };
}
