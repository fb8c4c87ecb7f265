import { Sparkles } from "lucide-react";
import { Avatar, type AvatarProps } from "@/ui/content/Avatar";

/** The assistant's mark, wherever it stands in for a person. */
export function MyAIAvatar({ size }: Pick<AvatarProps, "size">) {
  return <Avatar size={size} className="bg-brand!" fallback={<Sparkles className="size-1/2" />} />;
}
