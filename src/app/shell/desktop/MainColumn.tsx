import { LayoutGrid } from "lucide-react";
import { type ReactNode, Suspense } from "react";
import { Outlet, useLocation } from "react-router";
import { useText } from "@/core/language/useText";
import { useIsLeaving } from "@/core/navigation/useIsLeaving";
import { ifReachable, LazyScreen, screenCode } from "@/core/shell/LazyScreen";
import { IconTile } from "@/ui/content/IconTile";
import { ToastShelf } from "@/ui/overlays/ToastShelf";
import { FullScreenChatView } from "./assistant/FullScreenChatView";
import { HomeWelcome } from "./assistant/HomeWelcome";
import { MyAIComposer } from "./assistant/MyAIComposer";
import { useHomeChat } from "./assistant/useHomeChat";
import { DIAL_PATH, fillsColumn, isHomePath } from "./pagePaths";
import { textRule, texts } from "./texts";

/** Belongs to the page, which says what is wrong. */
const publishBar = screenCode(
  ifReachable(() => import("@/posts/publish/DesktopPublishBar")),
  () => ({ default: () => null }),
);

/** The routed page, or what the desktop shows in its place, with My AI at hand. The children lie over both. */
export function MainColumn({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  const homeChat = useHomeChat();
  const isLeaving = useIsLeaving();
  const isHome = isHomePath(pathname) || pathname === DIAL_PATH;

  function content() {
    if (isHome && homeChat.started) return <FullScreenChatView chat={homeChat} />;
    if (isHome) return <HomeWelcome onSend={homeChat.desktopComposerSend} />;
    if (pathname === "/home/apps") return <AppsPlaceholder />;
    return (
      // A page's glow would end in hard edges at the sides of this column.
      <div
        data-frame-has-back
        className={
          fillsColumn(pathname)
            ? "contents"
            : "mx-auto flex size-full flex-col @5xl:max-w-190 @5xl:border-x [&>.bg-aurora]:bg-none"
        }
      >
        <Outlet />
      </div>
    );
  }

  return (
    <div className="@container relative flex min-h-0 flex-1 flex-col">
      <div className="flex min-h-0 flex-1 flex-col overflow-y-auto overflow-x-hidden">{content()}</div>
      <ToastShelf />
      {!isHome && !fillsColumn(pathname) && (
        // Whoever types before the chat that they have pressed is there would tell My AI what is for a friend.
        <div inert={isLeaving} className="shrink-0 border-t">
          <div className="mx-auto py-1 @5xl:max-w-190">
            {/* As tall as the bar, which else would push the feed's end up. */}
            <Suspense fallback={<div className="@3xl:h-14 h-20" />}>
              {pathname.startsWith("/home/create") && <LazyScreen code={publishBar} />}
            </Suspense>
            <MyAIComposer onSend={homeChat.desktopComposerSend} />
          </div>
        </div>
      )}
      {children}
    </div>
  );
}

function AppsPlaceholder() {
  const t = useText(textRule);
  return (
    <div className="flex flex-1 flex-col items-center justify-center bg-aurora p-8 text-center">
      <IconTile icon={LayoutGrid} tone="brand" size="lg" />
      <h1 className="mt-6 text-headline">{t(texts.appsHub)}</h1>
      <p className="mt-2 text-muted">{t(texts.pickAnApp)}</p>
    </div>
  );
}
