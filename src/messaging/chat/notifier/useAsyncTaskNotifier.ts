import { isMuted } from "@/core/chat/mutedChats";
import { pickText, type Text } from "@/core/language/text";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { showBrowserNotification } from "@/platform/browserNotification";
import { playNotificationSound } from "./playNotificationSound";

const NOTICE_OF_STATUS: Record<string, { title: Text; body: Text }> = {
  completed: {
    title: { en: "My AI is done", zh: "My AI 做好了" },
    body: { en: "Your video is ready. Come and see it.", zh: "你要的视频准备好了，点进来看看～" },
  },
  failed: {
    title: { en: "A note from My AI", zh: "My AI 提醒" },
    body: { en: "That didn't work. Have a look at the chat.", zh: "这次没成功，回到聊天看看吧。" },
  },
};

/** Announces the end of the user's background jobs. A missed event costs only the sound: the card is in the chat. */
export function useAsyncTaskNotifier(userId: string): void {
  useRealtime(`async_tasks:${userId}`, {
    feeds: [
      onRows({ table: "async_tasks", event: "UPDATE", filter: `user_id=eq.${userId}` }, ({ new: task }) => {
        const notice = NOTICE_OF_STATUS[task.status];
        if (!notice || isMuted(task.conversation_id)) return;
        void playNotificationSound();
        if (document.hidden)
          void showBrowserNotification(pickText(notice.title), pickText(notice.body), `task-${task.id}`);
      }),
    ],
  });
}
