/*
 * Shows the user's picture as a link to the avatar editor, with a small badge over its corner that
 * links to the VIP page. The profile comes from the auth context, and its level picks the badge
 * from a table. A level missing from the table leaves the picture without a badge.
 */
import { Link } from "react-router";
import { useAuth } from "@/core/auth/AuthProvider";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import { Halo } from "../companion/Halo";
import { texts } from "./texts";

const HOME_VIP_BADGES: Partial<Record<string, { label: string; color: string }>> = {
  cv: { label: "CV", color: "#22c55e" },
  v: { label: "VIP", color: "#3b82f6" },
  v1: { label: "V1", color: "#8b5cf6" },
  v2: { label: "V2", color: "#f59e0b" },
  v3: { label: "V3", color: "#d4af37" },
};

export function HomeAvatar() {
  const t = useText();
  const { profile } = useAuth();
  // The table's keys are in lower case, so "V2" finds v2. With no profile or no level, the key
  // "none" has no entry and badge is undefined.
  const badge = HOME_VIP_BADGES[profile?.vip_level?.toLowerCase() ?? "none"];

  return (
    <Halo>
      <Link
        to="/home/avatar-editor"
        aria-label={t(texts.editAvatar)}
        className="flex rounded-full shadow-glow transition active:scale-97"
      >
        <UserAvatar src={profile?.avatar_url} size="2xl" className="size-25 short:size-20" />
      </Link>
      {badge && (
        // The levels' colours are legible only on a dark ground.
        <Link
          to="/home/profile/vip-status"
          style={{ color: badge.color }}
          className="dark touch-target absolute -right-2 bottom-0 rounded-full border border-current bg-canvas px-2 py-0.5 font-bold text-2xs"
        >
          {badge.label}
        </Link>
      )}
    </Halo>
  );
}
