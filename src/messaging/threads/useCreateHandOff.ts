import { useEffect } from "react";
import { useSearchParams } from "react-router";
import * as z from "zod/mini";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { CREATE_TAB_KEYS } from "@/posts/create/createTabs";
import { startPublishFlow } from "../publish/publishFlow";
import { CREATE_FLOW_OPENINGS, CREATE_FLOW_TITLES, texts } from "./texts";

const publishType = z.catch(z.enum(CREATE_TAB_KEYS), "moments");
const displayName = z.catch(z.string(), "");

/** Turns "?origin=create&type=…&mode=…" into a link to the My AI thread with an opening message. */
export function useCreateHandOff() {
  const t = useText();
  const { isReady, user } = useAuthReady();
  const [query, setQuery] = useSearchParams();
  const name = displayName.parse(user?.user_metadata.display_name);

  useEffect(() => {
    const type = query.get("type");
    const mode = query.get("mode");
    if (!isReady || query.get("origin") !== "create" || !type || !mode) return;

    const flow = publishType.parse(type);
    const opening = mode === "upload" ? texts.uploadOpening : CREATE_FLOW_OPENINGS[flow];
    startPublishFlow({ type, mode });
    setQuery(
      { open: "my_ai", title: t(CREATE_FLOW_TITLES[flow]), initialMsg: t(texts.greeting(name)) + t(opening) },
      { replace: true },
    );
  }, [isReady, name, query, setQuery, t]);
}
