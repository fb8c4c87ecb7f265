import { useEffect } from "react";
import { useSearchParams } from "react-router";
import * as z from "zod/mini";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { sessionStore } from "@/platform/deviceStore";
import { CREATE_FLOW_OPENINGS, CREATE_FLOW_TITLES, texts } from "./texts";

/** Tells the finish-and-publish step what the user set out to make. */
interface PublishFlowContext {
  type: string;
  mode: string;
  started_at: number;
}

const publishType = z.catch(z.enum(["moments", "video", "live", "blog", "product", "news"]), "moments");
const displayName = z.catch(z.string(), "");

/** Turns "?origin=create&type=…&mode=…" into a link to the My AI thread with an opening message. */
export function useCreateHandOff() {
  const t = useText("zhOnly");
  const { isReady, user } = useAuthReady();
  const [query, setQuery] = useSearchParams();
  const name = displayName.parse(user?.user_metadata.display_name);

  useEffect(() => {
    const type = query.get("type");
    const mode = query.get("mode");
    if (!isReady || query.get("origin") !== "create" || !type || !mode) return;

    const flow = publishType.parse(type);
    const opening = mode === "upload" ? texts.uploadOpening : CREATE_FLOW_OPENINGS[flow];
    sessionStore.setJson("publish_flow_context", {
      type,
      mode,
      started_at: Date.now(),
    } satisfies PublishFlowContext);
    setQuery(
      { open: "my_ai", title: t(CREATE_FLOW_TITLES[flow]), initialMsg: t(texts.greeting(name)) + t(opening) },
      { replace: true },
    );
  }, [isReady, name, query, setQuery, t]);
}
