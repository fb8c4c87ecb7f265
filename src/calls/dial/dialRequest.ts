import { type CallMode, toCallMode } from "../signalling/callRow";

export interface DialRequest {
  number: string;
  mode: CallMode;
  /** "tongsheng" interprets in a standard voice, "fenshen" in the user's cloned one; none is a plain call. */
  variant?: "tongsheng" | "fenshen";
}

/** The call that the query of "/home/dial" asks for, if it names a number. */
export function readDialRequest(search: string): DialRequest | null {
  const query = new URLSearchParams(search);
  const number = query.get("to")?.trim();
  if (!number) return null;
  const variant = query.get("variant");
  return {
    number,
    mode: toCallMode(query.get("mode")),
    variant: variant === "tongsheng" || variant === "fenshen" ? variant : undefined,
  };
}
