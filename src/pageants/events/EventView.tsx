/*
 * Loads the event whose slug stands in the route and passes it to a render function, so that the
 * pages built on it start with an event in hand. Until then, or when no event matches, it frames
 * the state in a plain page that leads back to the contest list.
 */
import { useQuery } from "@tanstack/react-query";
import { SearchX } from "lucide-react";
import type { ReactNode } from "react";
import { useParams } from "react-router";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { eventQuery, type PageantEvent } from "./api";
import { CENTRE_PATH } from "./paths";
import { texts } from "./texts";

interface EventViewProps {
  /** Heads the page until the event is there. */
  title?: Text;
  /**
   * Called with a loaded event. It has to draw the whole page, Page included, because the frame
   * below covers only the states without an event.
   */
  children(event: PageantEvent): ReactNode;
}

/** Draws the page of the event that the address names, or says that there is none. */
export function EventView({ title = texts.centre, children }: EventViewProps) {
  const t = useText();
  // The route must name its parameter "slug". The default merely keeps the type a string, as
  // eventQuery requires.
  const { slug = "" } = useParams();
  const browse = <ButtonLink to={CENTRE_PATH}>{t(texts.browse)}</ButtonLink>;
  return (
    <QueryView
      query={useQuery(eventQuery(slug))}
      empty={<EmptyState icon={SearchX} title={t(texts.notFound)} action={browse} />}
      frame={(state) => (
        <Page title={t(title)} alwaysBackTo={CENTRE_PATH}>
          {state}
        </Page>
      )}
    >
      {children}
    </QueryView>
  );
}
