import { clsx } from "clsx";
import { CirclePlus, House, LayoutGrid, MessageCircle, UserRound } from "lucide-react";
import { NavLink, useLocation } from "react-router";
import { useText } from "@/core/language/useText";
import { useBottomNavHidden } from "@/core/shell/bottomNav";
import { UnreadBadge } from "../unread/UnreadBadge";
import { TAB_PATHS } from "./tabPaths";
import { textRule, texts } from "./texts";

const ITEMS = [
  { key: "home", icon: House },
  { key: "messages", icon: MessageCircle },
  { key: "create", icon: CirclePlus },
  { key: "apps", icon: LayoutGrid },
  { key: "profile", icon: UserRound },
] as const;

export function BottomNav() {
  const t = useText(textRule);
  const hidden = useBottomNavHidden();
  const { pathname, search } = useLocation();
  if (hidden) return null;

  // On the create page, its own item opens the publish drawer over the tab that is shown.
  const drawerLink = pathname === TAB_PATHS.create && {
    to: `${pathname}${search ? `${search}&` : "?"}publish=1`,
    replace: true,
  };

  return (
    // The floating call button finds the bar by this marker, to stay above it.
    <nav
      data-bottom-nav
      aria-label={t(texts.navigation)}
      // An open keyboard leaves little height.
      className="shrink-0 border-t bg-surface pb-safe in-data-typing:low:*:hidden"
    >
      <div className="mx-auto grid max-w-[430px] grid-cols-5 px-1">
        {ITEMS.map(({ key, icon: Icon }) => (
          <NavLink
            key={key}
            to={TAB_PATHS[key]}
            {...(key === "create" && drawerLink)}
            end={key === "home"}
            onClick={(event) => event.stopPropagation()}
            className="group flex low:h-11 h-15 select-none flex-col items-center justify-center gap-0.5 rounded-control font-medium text-2xs text-subtle -outline-offset-4 transition-colors hover:text-fg aria-[current]:font-semibold aria-[current]:text-accent"
          >
            <span
              className={clsx(
                "relative flex h-7.5 w-13 items-center justify-center rounded-full transition duration-200",
                "group-active:scale-90 group-aria-[current]:bg-accent-soft",
              )}
            >
              <Icon aria-hidden className="size-5.5 stroke-[1.75] group-aria-[current]:stroke-2" />
              {key === "messages" && <UnreadBadge className="-top-1 left-7" />}
            </span>
            <span className="low:sr-only max-w-full truncate">{t(texts[key])}</span>
          </NavLink>
        ))}
      </div>
    </nav>
  );
}
