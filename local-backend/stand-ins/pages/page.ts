import type { Hono } from "hono";
import type { HostContext } from "../../context.ts";
import type { Markup } from "./layout.ts";

/** A tab where a person sees what a stand-in did, or plays the outside world's side. */
export type StandInPage = {
  title: string;
  /** Below /outbox, such as "/checkout"; empty for the outbox itself. */
  path: string;
  /** `frame` makes a whole page of some content. Form posts from other sites never get here. */
  routes(context: HostContext, frame: (content: Markup) => Markup): Hono;
};
