import {
  ArrowLeftRight,
  Camera,
  ChartColumn,
  FileText,
  Gift,
  Globe,
  Image,
  type LucideIcon,
  MapPin,
  Phone,
  Star,
  UserRound,
  Video,
} from "lucide-react";
import type { Text } from "@/core/language/text";
import type { Tone } from "@/ui/tone";

export type ComposerActionKey =
  | "redpacket"
  | "transfer"
  | "photo"
  | "camera"
  | "voice_call"
  | "video_call"
  | "translate_call"
  | "location"
  | "contact"
  | "file"
  | "favorite"
  | "poll";

export interface AttachmentItem {
  key: ComposerActionKey;
  label: Text;
  icon: LucideIcon;
  /** A small second icon in the upper right corner. */
  mark?: LucideIcon;
  tone: Tone;
  /** No outside platform will ever carry it. */
  zumiOnly?: boolean;
}

export const COMPOSER_ATTACHMENT_ITEMS: readonly AttachmentItem[] = [
  { key: "redpacket", label: { en: "Red Packet", zh: "红包" }, icon: Gift, tone: "danger", zumiOnly: true },
  {
    key: "transfer",
    label: { en: "Transfer", zh: "转账" },
    icon: ArrowLeftRight,
    tone: "warning",
    zumiOnly: true,
  },
  { key: "photo", label: { en: "Photos", zh: "照片" }, icon: Image, tone: "info" },
  { key: "camera", label: { en: "Camera", zh: "拍摄" }, icon: Camera, tone: "accent" },
  { key: "voice_call", label: { en: "Voice Call", zh: "语音通话" }, icon: Phone, tone: "success" },
  { key: "video_call", label: { en: "Video Call", zh: "视频通话" }, icon: Video, tone: "info" },
  {
    key: "translate_call",
    label: { en: "Translate Call", zh: "翻译电话" },
    icon: Phone,
    mark: Globe,
    tone: "accent",
  },
  { key: "location", label: { en: "Location", zh: "位置" }, icon: MapPin, tone: "danger" },
  { key: "contact", label: { en: "Contact", zh: "联系人" }, icon: UserRound, tone: "success" },
  { key: "file", label: { en: "File", zh: "文件" }, icon: FileText, tone: "info" },
  { key: "favorite", label: { en: "Favorite", zh: "收藏" }, icon: Star, tone: "warning", zumiOnly: true },
  { key: "poll", label: { en: "Poll", zh: "投票" }, icon: ChartColumn, tone: "accent", zumiOnly: true },
];

export const ZUMI_ONLY_ATTACHMENTS = COMPOSER_ATTACHMENT_ITEMS.filter((item) => item.zumiOnly).map(
  (item) => item.key,
);
