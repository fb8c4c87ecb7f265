/*
 * Draws the page shown where a product or shop would be, in one of two states. While `loading` is
 * true the loading state wins and `notFound` isn't shown. Otherwise an empty state carries the
 * caller's message and a button back to /home/mall.
 */
import { SearchX } from "lucide-react";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/ButtonLink";
import { EmptyState } from "@/ui/EmptyState";
import { LoadingState } from "@/ui/LoadingState";
import { Page } from "@/ui/Page";
import { mallTexts } from "../texts";

/** Stands for a product or a shop while it is read, and when there is none. */
export function MissingPage({ loading, notFound }: { loading: boolean; notFound: Text }) {
  const t = useText("zhOnly");
  return (
    <Page title="Zumi Mall" back="/home/mall" width="wide">
      {loading ? (
        <LoadingState label={t(mallTexts.loading)} />
      ) : (
        <EmptyState
          icon={SearchX}
          title={t(notFound)}
          action={<ButtonLink to="/home/mall">{t(mallTexts.backToMall)}</ButtonLink>}
        />
      )}
    </Page>
  );
}
