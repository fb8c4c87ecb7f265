/*
 * Lists the permissions the welcome page offers, with icon and wording.
 */
import { Bell, BookUser, Camera, MapPin, Mic } from "lucide-react";

/**
 * The order counts twice: the rows appear in it, and `askAll` asks in it. `as const` keeps each
 * `key` a literal type, so that it can index the probes and the results; as a plain `string` it
 * would not compile there.
 */
export const PERMISSION_ITEMS = [
  {
    key: "mic",
    icon: Mic,
    title: { en: "Microphone", zh: "麦克风" },
    description: { en: "Voice call, AI interpreter, meeting", zh: "语音通话、AI 口译、视频会议" },
  },
  {
    key: "camera",
    icon: Camera,
    title: { en: "Camera", zh: "相机" },
    description: { en: "Video call, QR scan, photo", zh: "视频通话、扫一扫、拍头像" },
  },
  {
    key: "notifications",
    icon: Bell,
    title: { en: "Notifications", zh: "通知" },
    description: { en: "Call & message push", zh: "来电提醒、消息推送" },
  },
  {
    key: "location",
    icon: MapPin,
    title: { en: "Location", zh: "位置" },
    description: { en: "Nearby people & events", zh: "同城、附近的人、活动定位" },
  },
  {
    key: "contacts",
    icon: BookUser,
    title: { en: "Contacts", zh: "通讯录" },
    description: { en: "Find registered friends", zh: "找到已注册的朋友" },
  },
] as const;
