import { Avatar, type AvatarProps } from "@/ui/content/Avatar";
import { ownMedia } from "../backend/ownMedia";
import { TemplateAvatar } from "./TemplateAvatar";
import { templateOfAvatar } from "./templates";

/** A user's avatar from their `avatar_url` (`src`): a built-in one, a picture, or else their initial. */
export function UserAvatar({ src, ...props }: AvatarProps) {
  const template = templateOfAvatar(src);
  if (!template) return <Avatar src={ownMedia(src)} {...props} />;

  // Enlarged until the frame crops the disc, so that nothing shows between the two.
  const crop = props.shape === "square" ? "scale-130" : "scale-104";
  return (
    <Avatar {...props} fallback={<TemplateAvatar template={template} className={`size-full ${crop}`} />} />
  );
}
