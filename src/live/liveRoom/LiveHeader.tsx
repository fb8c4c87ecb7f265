import { ArrowLeft } from "lucide-react";
import type { ReactNode } from "react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { formatQuon } from "@/core/format/quon";
import { LIVE_LIST_PATH, type LiveRoomRecord } from "@/core/live/liveRoom";
import { IconButton } from "@/ui/actions/IconButton";
import { Badge } from "@/ui/content/Badge";
import { useGoBack } from "@/ui/frame/useGoBack";
import { LiveBadge, OVER_PICTURE, ViewerBadge } from "./LiveBadges";
import { useHost } from "./useHost";

interface LiveHeaderProps {
  room: LiveRoomRecord;
  isHost: boolean;
  /** The button at the right. */
  children: ReactNode;
}

export function LiveHeader({ room, isHost, children }: LiveHeaderProps) {
  const goBack = useGoBack(LIVE_LIST_PATH);
  const host = useHost(room);
  const tips = room.tip_total_quon ?? 0;
  const share = room.host_share_total_quon ?? 0;
  return (
    <header className="relative flex flex-col gap-1 pt-1 pr-3 pl-1">
      <div className="flex flex-wrap items-center justify-end gap-2">
        <IconButton label="返回" icon={ArrowLeft} className="-mr-2 text-fg" onClick={goBack} />
        <LiveBadge />
        <UserAvatar src={host.avatarUrl} name={host.name} size="sm" />
        <h1 className="min-w-0 flex-1 truncate font-semibold">{host.name}</h1>
        <ViewerBadge count={room.viewer_count} />
        {children}
      </div>
      <div className="flex items-start gap-1.5 pl-3">
        <p className="wrap-anywhere line-clamp-2 min-w-0 flex-1 text-sm">{room.title}</p>
        {tips > 0 && (
          <Badge title="打赏总额" className={OVER_PICTURE}>
            💝 {formatQuon(tips, "price")}
          </Badge>
        )}
        {isHost && share > 0 && (
          <Badge className="bg-canvas/75 text-success">实收 {formatQuon(share, "price")}</Badge>
        )}
      </div>
    </header>
  );
}
