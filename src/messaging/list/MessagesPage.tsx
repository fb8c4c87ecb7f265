/*
 * Shows the messages screen: a loading state until the session is ready, then either the opened
 * thread or the list of conversations. The AI threads are read once here and go both to the hook
 * that opens one and to the list. Search text and filter are kept here as state and handed down to
 * ConversationList, whose taps come back through `opened.open`. With `forward` in the address the
 * same list serves to choose who gets a share.
 */
import { Search, SquarePen } from "lucide-react";
import { lazy, Suspense, useEffect, useEffectEvent, useState } from "react";
import { useSearchParams } from "react-router";
import { useConversations } from "@/assistant/threads/useConversations";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { IconButton } from "@/ui/actions/IconButton";
import { SearchInput } from "@/ui/forms/SearchInput";
import { LoadingState } from "@/ui/frame/LoadingState";
import { Page } from "@/ui/frame/Page";
import { FinishPublishOverlay } from "../publish/FinishPublishOverlay";
import { useCreateHandOff } from "../threads/useCreateHandOff";
import { useOpenedThread } from "../threads/useOpenedThread";
import { ConversationList } from "./ConversationList";
import { chooseAgain } from "./chooseAgain";
import { LateListNotice } from "./LateListNotice";
import { MESSAGE_FILTERS } from "./listItems";
import { texts } from "./texts";

/**
 * Both load their code when they are first rendered, so opening the list does not wait for them.
 */
const NewConversationSheet = lazy(() => import("../new/NewConversationSheet"));
const ThreadScreen = lazy(() => import("../threads/ThreadScreen"));

export default function MessagesPage() {
  const t = useText();
  const { isReady, user } = useAuthReady();
  const [query, setQuery] = useSearchParams();
  // Presence alone counts, so `?forward` and `?forward=1` mean the same.
  const isForwarding = query.has("forward");
  const [searchShown, setSearchShown] = useState(false);
  const [search, setSearch] = useState("");
  // Holds the filter object itself. The chips compare by identity, which works because
  // MESSAGE_FILTERS is built once for the module.
  const [filter, setFilter] = useState(MESSAGE_FILTERS[0]);
  /** Null until the sheet is first wanted. From then on it stays, so that it can slide away. */
  const [composing, setComposing] = useState<boolean | null>(null);

  const threads = useConversations(user?.id, isReady);
  const opened = useOpenedThread(user?.id, threads);
  useCreateHandOff(opened.openMyAI);

  // An effect event, so that the effect below need not run again when `setQuery` changes. It
  // empties the whole query string, and replaces the history entry so that Back does not lead to
  // the forwarding address again.
  const stopForwarding = useEffectEvent(() => setQuery({}, { replace: true }));
  // Waits for the user, under whose id the share is stored. chooseAgain also puts an old draft
  // back where needed; when it tells that no share waits, the page turns into the plain list.
  useEffect(() => {
    if (isForwarding && user && !chooseAgain(user.id)) stopForwarding();
  }, [isForwarding, user]);

  // The early returns must stay below the hooks, which React needs in the same order on every
  // render.
  if (!isReady) return <LoadingState />;
  // The thread takes the place of the whole list, yet search and filter survive it, since their
  // state belongs to this component. `thread` is passed again after the spread because only there
  // its type is known not to be empty.
  if (opened.thread) {
    return (
      <Suspense fallback={<LoadingState />}>
        <ThreadScreen {...opened} thread={opened.thread} />
      </Suspense>
    );
  }

  return (
    <Page
      bleed
      title={t(isForwarding ? texts.sendTo : texts.title)}
      subtitle={<LateListNotice userId={user?.id} />}
      alwaysBackTo="/home"
      backLabel={t(texts.backToHome)}
      actions={
        <>
          <IconButton
            label={t(texts.search)}
            icon={Search}
            variant={searchShown ? "soft" : "ghost"}
            aria-expanded={searchShown}
            onClick={() => setSearchShown(!searchShown)}
          />
          <IconButton
            label={t(texts.newConversation)}
            icon={SquarePen}
            className="text-accent"
            onClick={() => setComposing(true)}
          />
        </>
      }
      toolbar={
        <>
          {searchShown && (
            <SearchInput
              autoFocus
              value={search}
              onValueChange={setSearch}
              placeholder={t(texts.searchPlaceholder)}
            />
          )}
          <ChipRow className="-mx-4 px-4">
            {MESSAGE_FILTERS.map((option) => (
              <Chip key={option.key} selected={option === filter} onClick={() => setFilter(option)}>
                {t(option.label)}
              </Chip>
            ))}
          </ChipRow>
        </>
      }
    >
      <ConversationList
        userId={user?.id}
        threads={threads}
        search={search}
        filter={filter}
        onOpenThread={opened.open}
      />
      <FinishPublishOverlay />
      <OnDemand onFail={() => setComposing(null)}>
        {composing !== null && <NewConversationSheet open={composing} onClose={() => setComposing(false)} />}
      </OnDemand>
    </Page>
  );
}
