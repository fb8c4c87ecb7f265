import { UsersRound } from "lucide-react";
import { MarkAvatar } from "./MarkAvatar";

/** Stands for a group without a picture, in the list and in the chat's header. */
export function GroupAvatar({ className }: { className?: string }) {
  return (
    <MarkAvatar color="#3b82f6" className={className}>
      <UsersRound />
    </MarkAvatar>
  );
}
