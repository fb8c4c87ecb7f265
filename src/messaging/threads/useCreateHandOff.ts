import { useEffect, useEffectEvent } from "react";
import { useSearchParams } from "react-router";
import * as z from "zod/mini";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { CREATE_TAB_KEYS } from "@/posts/create/createTabs";
import { startPublishFlow } from "../publish/publishFlow";
import { CREATE_FLOW_OPENINGS, CREATE_FLOW_TITLES, texts } from "./texts";

const publishType = z.catch(z.enum(CREATE_TAB_KEYS), "moments");
const displayName = z.catch(z.string(), "");

/** Opens the My AI thread for "?origin=create&type=…&mode=…", where My AI asks for what is to be published. */
export function useCreateHandOff(openMyAI: (title: string, firstLine: string) => Promise<void>) {
  const t = useText();
  const { isReady, user } = useAuthReady();
  const [query, setQuery] = useSearchParams();
  const name = displayName.parse(user?.user_metadata.display_name);

  const handOff = useEffectEvent((type: string, mode: string) => {
    const flow = publishType.parse(type);
    const opening = mode === "upload" ? texts.uploadOpening : CREATE_FLOW_OPENINGS[flow];
    startPublishFlow({ type, mode });
    setQuery({}, { replace: true });
    void openMyAI(t(CREATE_FLOW_TITLES[flow]), t(texts.greeting(name)) + t(opening));
  });

  useEffect(() => {
    const [type, mode] = [query.get("type"), query.get("mode")];
    if (isReady && query.get("origin") === "create" && type && mode) handOff(type, mode);
  }, [isReady, query]);
}
