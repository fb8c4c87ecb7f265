/*
 * Lists the user's contacts on one outside platform, each with its last text and day, and opens a
 * contact's thread on a tap. The number in the address picks the platform, `SignedIn` supplies the
 * user id, and `Contacts` loads the rows and reloads them on news. A number that matches no
 * platform leads to a notice instead.
 */
import { useQuery } from "@tanstack/react-query";
import { Construction, MessageCircle, Sparkles } from "lucide-react";
import { useParams } from "react-router";
import { EmptyPast, HiddenPastNotice } from "@/core/auth/HiddenPast";
import { reloadQueries } from "@/core/backend/queryClient";
import { platformChatPath } from "@/core/chat/paths";
import { useText } from "@/core/language/useText";
import { Chip } from "@/ui/actions/Chip";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { StateMessage } from "@/ui/frame/StateMessage";
import { useNavigate } from "@/ui/frame/useNavigate";
import { texts as assistTexts } from "../../assist/texts";
import { SignedIn } from "../../SignedIn";
import { contactsQuery } from "../api";
import type { OutsideEntry } from "../entries";
import { brandColours, PlatformMark } from "../PlatformMark";
import { contactTag, type OutsidePlatform, PLATFORM_NUMBERS, platformOfNumber } from "../platforms";
import { shortened } from "../shortened";
import { texts } from "../texts";
import { useOutsideNews } from "../useOutsideNews";
import { formatRelativeDay } from "./formatRelativeDay";

/**
 * Limits the message text alone; the prefix for the user's own messages comes on top.
 */
const PREVIEW_LENGTH = 60;

/** The user's contacts on one outside messenger, the latest conversation first. */
export default function MessagesAggregatePage() {
  // The address carries a number from `PLATFORM_NUMBERS`, as `SummaryRow` writes it, not a name.
  // The platform is tested inside `SignedIn`, so a visitor is sent to sign in even when the number
  // is unknown.
  const platform = platformOfNumber(useParams().platform);
  return (
    <SignedIn>
      {(userId) => (platform ? <Contacts userId={userId} platform={platform} /> : <NotBuilt />)}
    </SignedIn>
  );
}

function NotBuilt() {
  const t = useText();
  return (
    <Page title={t(texts.notBuilt)} backFallback="/home/messages">
      <StateMessage icon={Construction} title={t(texts.aggregateNotBuilt)} />
    </Page>
  );
}

/**
 * A component of its own because its hooks need a known user id and platform, and the page could
 * not call them conditionally.
 */
function Contacts({ userId, platform }: { userId: string; platform: OutsidePlatform }) {
  const t = useText();
  // Shared by the query and the reload below, so both use one `queryKey`. A key written out twice
  // could drift apart, and news would then reload nothing.
  const options = contactsQuery(userId, platform);
  const query = useQuery(options);
  useOutsideNews(() => reloadQueries(options.queryKey));

  // The query yields one entry per contact, which is why `last.contact` can serve as the key of a
  // row.
  return (
    <Page
      title={t(texts.history(platform.label))}
      subtitle={t(texts.historyHint(platform.label))}
      leading={<PlatformMark platform={platform} />}
      alwaysBackTo="/home/messages"
      actions={
        // A disabled control shows no hint of its own.
        <span title={t(texts.comingSoon)} className="flex">
          <Chip disabled icon={Sparkles}>
            <span className="max-sm:sr-only">{t(assistTexts.assist)}</span>
          </Chip>
        </span>
      }
    >
      <QueryView
        query={query}
        empty={<EmptyPast icon={MessageCircle} title={t(texts.noConversations(platform.label))} />}
      >
        {(contacts) => (
          <>
            <HiddenPastNotice />
            <ListGroup>
              {contacts.map((last) => (
                <ContactRow key={last.contact} platform={platform} last={last} />
              ))}
            </ListGroup>
          </>
        )}
      </QueryView>
    </Page>
  );
}

/**
 * The latest entry may come from either side, so one written by the user gets a prefix to tell it
 * from the contact's words.
 */
function ContactRow({ platform, last }: { platform: OutsidePlatform; last: OutsideEntry }) {
  const t = useText();
  const navigate = useNavigate();
  // For display in the avatar and the title. The path takes the whole `last.contact`, because the
  // thread is looked up by that.
  const tag = contactTag(last.contact);
  return (
    <ListRow
      truncate
      leading={
        <span
          aria-hidden
          style={brandColours(platform)}
          className="flex size-12 shrink-0 items-center justify-center rounded-full font-bold text-xs"
        >
          {tag}
        </span>
      }
      title={t(texts.contactName(platform.label, tag))}
      description={(last.kind === "out" ? t(texts.me) : "") + shortened(last.text, PREVIEW_LENGTH)}
      value={t(formatRelativeDay(last.created_at))}
      onClick={() => navigate(platformChatPath(PLATFORM_NUMBERS[platform.name], last.contact))}
    />
  );
}
