import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { showBrowserNotification } from "@/platform/browserNotification";
import { playNotificationSound } from "./playNotificationSound";

const NOTICE_OF_STATUS: Record<string, { title: string; body: string }> = {
  completed: { title: "My AI 做好了", body: "你要的视频准备好了，点进来看看～" },
  failed: { title: "My AI 提醒", body: "这次没成功，回到聊天看看吧。" },
};

/** Announces the end of the user's background jobs. A missed event costs only the sound: the card is in the chat. */
export function useAsyncTaskNotifier(userId: string): void {
  useRealtime(`async_tasks:${userId}`, {
    feeds: [
      onRows({ table: "async_tasks", event: "UPDATE", filter: `user_id=eq.${userId}` }, ({ new: task }) => {
        const notice = NOTICE_OF_STATUS[task.status];
        if (!notice) return;
        playNotificationSound();
        if (document.hidden) void showBrowserNotification(notice.title, notice.body, `task-${task.id}`);
      }),
    ],
  });
}
