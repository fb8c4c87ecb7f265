import { SearchX } from "lucide-react";
import type { ComponentProps } from "react";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { mallTexts } from "../texts";

type MallItemViewProps<Item> = ComponentProps<typeof QueryView<Item>> & { notFound: Text };

/** Gives a product or a shop a page while it is read, when it cannot be, and when there is none. */
export function MallItemView<Item>({ notFound, ...props }: MallItemViewProps<Item>) {
  const t = useText();
  return (
    <QueryView
      empty={
        <EmptyState
          icon={SearchX}
          title={t(notFound)}
          action={<ButtonLink to="/home/mall">{t(mallTexts.backToMall)}</ButtonLink>}
        />
      }
      frame={(state) => (
        <Page title="Zumi Mall" backFallback="/home/mall" width="wide">
          {state}
        </Page>
      )}
      {...props}
    />
  );
}
