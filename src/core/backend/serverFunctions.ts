import type * as z from "zod/mini";
import type { serverFunctions } from "../../../supabase/functions/router";

type ServerFunctions = {
  [Each in (typeof serverFunctions)[number] as Each["name"]]: NonNullable<Each["types"]>;
};

export type FunctionName = keyof ServerFunctions;

export type InputOf<Name extends FunctionName> = ServerFunctions[Name]["input"];

/** The data of a reply, without its envelope. What isn't JSON is for `fetchFunction`. */
export type ReplyOf<Name extends FunctionName> = Received<Unwrapped<ServerFunctions[Name]["reply"]>>;

/** With a schema the data is what that gives. */
export type DataOf<Name extends FunctionName, Schema> =
  Schema extends z.ZodMiniType<infer Data> ? Data : ReplyOf<Name>;

type Unwrapped<Reply> = Reply extends Response | { error: string }
  ? never
  : Reply extends { data: infer Data }
    ? Data
    : Reply;

/** What JSON makes of a value. A column that the server has given no type stays unknown. */
type Received<Value> = unknown extends Value
  ? unknown
  : Value extends Date
    ? string
    : Value extends readonly (infer Item)[]
      ? Received<Item>[]
      : Value extends object
        ? { [Key in keyof Value]: Received<Value[Key]> }
        : Value;
