/*
 * Draws a circle member's avatar, with size and class left to the caller.
 */
import { UserAvatar } from "@/core/avatar/UserAvatar";
import type { AvatarProps } from "@/ui/content/Avatar";
import type { CircleMember } from "./api";

interface CircleMemberAvatarProps extends Pick<AvatarProps, "size" | "className"> {
  member: Pick<CircleMember, "avatar_url" | "display_name" | "zumi_number">;
}

export function CircleMemberAvatar({ member, ...look }: CircleMemberAvatarProps) {
  // An empty name counts as none: "" with a null number gives "U".
  return (
    <UserAvatar src={member.avatar_url} name={member.display_name || member.zumi_number || "U"} {...look} />
  );
}
