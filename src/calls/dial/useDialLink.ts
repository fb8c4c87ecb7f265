import { useEffect, useEffectEvent, useRef } from "react";
import { useLocation, useSearchParams } from "react-router";
import { dialedNumber } from "./dialedNumber";
import { type DialRequest, readDialRequest } from "./dialRequest";

interface DialLinkHandlers {
  /** False until the own number is known. */
  canCall: boolean;
  onNumber: (number: string) => void;
  onCall: (request: DialRequest) => void;
}

/** A link's number is put on the display, and with "auto=1" it asks for a call, once. */
export function useDialLink({ canCall, onNumber, onCall }: DialLinkHandlers) {
  const { search } = useLocation();
  const [, setQuery] = useSearchParams();
  const started = useRef(false);
  const enter = useEffectEvent(onNumber);

  useEffect(() => {
    const request = readDialRequest(search);
    if (request) enter(dialedNumber(request.number));
  }, [search]);

  const callOnce = useEffectEvent((request: DialRequest) => {
    // Left in the address, it would ring again after a reload or a step back.
    setQuery(
      (query) => {
        query.delete("auto");
        return query;
      },
      { replace: true },
    );
    onCall(request);
  });

  useEffect(() => {
    const request = readDialRequest(search);
    if (!request || new URLSearchParams(search).get("auto") !== "1") {
      started.current = false;
    } else if (canCall && !started.current) {
      started.current = true;
      callOnce(request);
    }
  }, [search, canCall]);
}
