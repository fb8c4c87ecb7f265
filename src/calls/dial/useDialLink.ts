import { useEffect, useEffectEvent, useRef } from "react";
import { useLocation } from "react-router";
import { dialedNumber } from "./dialedNumber";
import { type DialRequest, readDialRequest } from "./dialRequest";

interface DialLinkHandlers {
  /** False until the own number is known. */
  canCall: boolean;
  onNumber: (number: string) => void;
  onCall: (request: DialRequest) => void;
}

/** A link's number is put on the display, and with "auto=1" it is called, once. */
export function useDialLink({ canCall, onNumber, onCall }: DialLinkHandlers) {
  const { search } = useLocation();
  const lastStarted = useRef("");
  const enter = useEffectEvent(onNumber);
  const call = useEffectEvent(onCall);

  useEffect(() => {
    const request = readDialRequest(search);
    if (request) enter(dialedNumber(request.number));
  }, [search]);

  useEffect(() => {
    const request = readDialRequest(search);
    if (!request || !canCall || new URLSearchParams(search).get("auto") !== "1") return;
    const key = [dialedNumber(request.number), request.mode, request.variant ?? "normal"].join(":");
    if (key === lastStarted.current) return;
    lastStarted.current = key;
    call(request);
  }, [search, canCall]);
}
