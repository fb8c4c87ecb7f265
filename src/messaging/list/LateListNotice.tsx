import { useQuery } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { useText } from "@/core/language/useText";
import { chatRowsQuery } from "./api";
import { texts } from "./texts";

const LATE_MS = 3000;

/** On a line that brings nothing, the device's copy of the list would pass for "no news". */
export function LateListNotice({ userId }: { userId: string | undefined }) {
  const t = useText();
  const { data, isFetching, isError } = useQuery({ ...chatRowsQuery(userId), enabled: false });
  const isOld = data !== undefined && (isFetching || isError);
  const [isLate, setLate] = useState(false);

  useEffect(() => {
    if (!isOld) return;
    const timer = setTimeout(() => setLate(true), LATE_MS);
    return () => {
      clearTimeout(timer);
      setLate(false);
    };
  }, [isOld]);
  return isLate && t(texts.mayLack);
}
