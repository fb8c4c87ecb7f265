import { type ComponentType, useEffect, useState } from "react";
import { useSearchParams } from "react-router";
import { useText } from "@/core/language/useText";
import { useShellMode } from "@/core/shell/shellMode";
import { PageHeader } from "@/ui/frame/PageHeader";
import { useNavigate } from "@/ui/frame/useNavigate";
import { ToastShelf } from "@/ui/overlays/ToastShelf";
import { BlogFeed } from "../blog/BlogFeed";
import { MomentsFeed } from "../moments/MomentsFeed";
import { NewsFeed } from "../news/NewsFeed";
import { ProductFeed } from "../products/ProductFeed";
import { QuickPublishDrawer } from "../publish/QuickPublishDrawer";
import { CREATE_TABS, type QuickPublishType } from "../publish/quickPublishTypes";
import { ShortVideoFeed } from "../videoFeed/ShortVideoFeed";
import { type CreateTabKey, createTabPath } from "./createTabs";
import { JustPublishedBanner } from "./JustPublishedBanner";
import { TabStrip } from "./TabStrip";
import { texts } from "./texts";

const FEEDS: Record<CreateTabKey, ComponentType> = {
  moments: MomentsFeed,
  video: ShortVideoFeed,
  live: NoLiveStreams,
  blog: BlogFeed,
  product: ProductFeed,
  news: NewsFeed,
};

const tabOf = (key: string | null) => CREATE_TABS.find((tab) => tab.key === key);

export default function CreatePage() {
  const t = useText();
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const [selected, select] = useSelectedTab(query.get("tab"));
  const [drawer, closeDrawer] = useDrawerRequest();
  // The desktop's own menu opens the tabs.
  const hasStrip = useShellMode() !== "desktop";
  const tab = tabOf(selected);
  const Feed = tab && FEEDS[tab.key];

  return (
    <div className="flex h-full min-h-0 flex-1 flex-col bg-canvas pt-safe">
      {query.get("preview") === "1" ? (
        <>
          <PageHeader
            title={tab ? `${tab.emoji} ${t(tab.label)}` : t(texts.preview)}
            onBack={() => navigate(createTabPath(selected), { replace: true })}
            className="border-b"
          />
          <JustPublishedBanner />
        </>
      ) : (
        <>
          <h1 className="sr-only">{t(texts.title)}</h1>
          {hasStrip && <TabStrip selected={selected} onSelect={select} />}
        </>
      )}
      {/* A video's buttons stand at its foot. */}
      {tab?.key === "video" && <ToastShelf atTop />}
      <section
        key={selected}
        aria-label={tab && t(tab.label)}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: a feed without buttons must scroll by keyboard too
        tabIndex={0}
        className="relative flex min-h-0 flex-1 flex-col overflow-y-auto overflow-x-hidden overscroll-contain -outline-offset-2"
      >
        {Feed && <Feed />}
      </section>
      <QuickPublishDrawer open={drawer !== null} initialPicked={drawer?.picked} onClose={closeDrawer} />
    </div>
  );
}

/** Follows the address whenever that names another tab; a tap on a tab leaves the address alone. */
function useSelectedTab(requested: string | null) {
  const [selected, select] = useState(requested || "moments");
  useEffect(() => {
    if (requested) select(requested);
  }, [requested]);
  return [selected, select] as const;
}

/** "publish=1" opens the drawer, and is taken out of the address so that Back does not open it again. */
function useDrawerRequest() {
  const [query, setQuery] = useSearchParams();
  const [request, setRequest] = useState<{ picked?: QuickPublishType } | null>(null);
  useEffect(() => {
    if (query.get("publish") !== "1") return;
    setRequest({ picked: tabOf(query.get("pick")) });
    setQuery(
      [...query].filter(([name]) => name !== "publish" && name !== "pick"),
      { replace: true },
    );
  }, [query, setQuery]);
  return [request, () => setRequest(null)] as const;
}

function NoLiveStreams() {
  const t = useText();
  return (
    <p className="m-auto flex flex-col items-center gap-3 text-muted">
      <span aria-hidden className="text-6xl">
        📺
      </span>
      {t(texts.noLiveStreams)}
    </p>
  );
}
