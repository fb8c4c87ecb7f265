import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useText } from "@/core/language/useText";
import { type FeedPost, isStored } from "../feed/feedPost";
import { texts } from "../feed/texts";
import { translationQuery } from "./api";
import { textRule } from "./texts";

/** A moment's text, in the reader's language unless they switch back. A sample is translated only when asked. */
export function useMomentText(post: FeedPost) {
  const { lang } = useLanguage();
  const t = useText(textRule);
  const { accountId } = useAuthReady();
  const askToSignIn = useAskToSignIn();
  const [wantsOriginal, setWantsOriginal] = useState(false);
  const isForeign = Boolean(post.description) && post.original_language !== lang;
  const translation = useQuery({
    ...translationQuery(accountId, post, lang),
    enabled: isForeign && isStored(post) && accountId !== null,
  });
  const translated = isForeign && !wantsOriginal ? translation.data : null;

  function toggle() {
    if (!accountId) return askToSignIn(t(texts.logIn));
    setWantsOriginal(Boolean(translated));
    if (!translation.data) void translation.refetch({ cancelRefetch: false });
  }

  return { text: translated ?? post.description, isForeign, isTranslated: Boolean(translated), toggle };
}
