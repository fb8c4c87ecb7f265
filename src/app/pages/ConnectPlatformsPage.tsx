/*
 * Draws a fixed list of platforms in one card, a row apiece with emoji, name and state. The
 * `connected` flag alone picks the end of a row: true gives a success badge, false a disabled
 * button. Neither has a click handler, so the page shows states and changes none.
 */
import { Check } from "lucide-react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Page } from "@/ui/frame/Page";
import { texts } from "./texts";

/**
 * The array's order is the order on screen, and `id` serves as the React key, so it has to stay
 * unique. Names are drawn as they stand, without passing through `t`. The flags are constants of
 * the module and so the same for whoever opens the page.
 */
const CONNECTABLE_PLATFORMS = [
  { id: "zumi", name: "Zumi", emoji: "🟣", connected: true },
  { id: "wechat", name: "WeChat", emoji: "💬", connected: false },
  { id: "weibo", name: "Weibo", emoji: "🐧", connected: false },
  { id: "tiktok", name: "TikTok", emoji: "🎵", connected: false },
  { id: "youtube", name: "YouTube", emoji: "▶️", connected: false },
  { id: "instagram", name: "Instagram", emoji: "📷", connected: false },
  { id: "x", name: "X", emoji: "✖️", connected: false },
  { id: "facebook", name: "Facebook", emoji: "📘", connected: false },
  { id: "linkedin", name: "LinkedIn", emoji: "💼", connected: false },
];

export default function ConnectPlatformsPage() {
  const t = useText();
  return (
    <Page title={t(texts.platforms.title)}>
      <p className="text-muted">{t(texts.platforms.note)}</p>
      <Card padding="none">
        <ul className="divide-y">
          {CONNECTABLE_PLATFORMS.map(({ id, name, emoji, connected }) => (
            <li key={id} className="flex items-center gap-3 px-4 py-3">
              <span
                aria-hidden
                className="flex size-10 items-center justify-center rounded-control bg-fill-strong text-xl"
              >
                {emoji}
              </span>
              <span className="flex-1 font-medium">{name}</span>
              {connected ? (
                <Badge variant="success" icon={Check}>
                  {t(texts.platforms.connected)}
                </Badge>
              ) : (
                <Button variant="secondary" size="sm" disabled>
                  {t(texts.platforms.comingSoon)}
                </Button>
              )}
            </li>
          ))}
        </ul>
      </Card>
    </Page>
  );
}
