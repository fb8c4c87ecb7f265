/*
 * Defines the desktop navigation as one static tree of sections and their entries. The rail draws
 * the sections, the submenu draws the children of the selected one, and the selection code walks
 * the same tree to find which entry an address belongs to. These parts compare entries by object
 * identity, so they must share these objects and not rebuild them. An entry has either a path,
 * which can be found from the address, or an action, which has no address and so can only be
 * selected by a click.
 */
import {
  CirclePlus,
  House,
  LayoutGrid,
  type LucideIcon,
  MessageCircle,
  Phone,
  ShieldCheck,
  UserRound,
  Video,
  Wallet,
} from "lucide-react";
import type { Text } from "@/core/language/text";

/**
 * Names of things an entry can start without having a page of its own. An address lookup skips
 * entries that carry one of these.
 */
export type NavAction = "scan" | "newchat" | "myai" | "dial";

/**
 * Exactly one of path and action is set. The `undefined` on the other side lets code destructure
 * `path` from any entry without first checking which kind it is. A path may include a query, such
 * as /home/create?tab=video, and that query then takes part in the matching.
 */
export type NavEntry = { key: string; label: Text } & (
  | { path: string; action?: undefined }
  | { action: NavAction; path?: undefined }
);

/**
 * A section is an entry itself, so it can have its own path or action besides its children. The
 * address lookup tries the children first and the section last.
 */
export type NavSection = NavEntry & {
  /**
   * A closed list, because the rail looks up its help text by this key: a new key needs a text
   * there too, or the lookup fails the type check. The rail also ties the unread badge to
   * "messages".
   */
  key: "home" | "messages" | "create" | "apps" | "profile" | "dial" | "meeting" | "wallet" | "admin";
  icon: LucideIcon;
  /**
   * Selects the colours in the rail and in the submenu. Keep the sections of a group together,
   * since the rail draws its dividing line at each step from core to tools.
   */
  group: "core" | "tools";
  /**
   * Left out for a section that opens no list, as with Dial; the submenu then shows only its
   * heading. Keys need to be unique among siblings only: "live" occurs under both Create and Apps.
   */
  children?: NavEntry[];
};

/**
 * Order decides ties. The lookup replaces its match only with a strictly longer path, so
 * /home/meeting belongs to Apps, which comes before Meetings, while /home/meeting?mode=avatar is
 * longer and goes to Meetings. Length also beats grouping: /home/profile/points is found under
 * Wallet although it starts with the path of Profile. The key "feed" is relied on by the
 * breadcrumb, which shows the names of unlisted pages only when that entry is selected. The tuple
 * type promises at least one section, and the first is the fallback when an address matches
 * nothing.
 */
export const DESKTOP_NAV_TREE: [NavSection, ...NavSection[]] = [
  {
    key: "home",
    label: { en: "Home", zh: "首页" },
    icon: House,
    path: "/home",
    group: "core",
    children: [
      { key: "feed", label: { en: "Feed", zh: "动态" }, path: "/home" },
      { key: "notif", label: { en: "Notifications", zh: "通知" }, path: "/home/notifications" },
      { key: "invite", label: { en: "Invite", zh: "邀请好友" }, path: "/home/invite" },
      { key: "scan", label: { en: "Scan", zh: "扫一扫" }, action: "scan" },
    ],
  },
  {
    key: "messages",
    label: { en: "Messages", zh: "消息" },
    icon: MessageCircle,
    path: "/home/messages",
    group: "core",
    children: [
      { key: "all", label: { en: "All chats", zh: "全部对话" }, path: "/home/messages" },
      { key: "newchat", label: { en: "New conversation", zh: "发起对话" }, action: "newchat" },
      { key: "addfriend", label: { en: "Add friend", zh: "加好友" }, path: "/home/add-friend" },
      { key: "contacts", label: { en: "Contacts match", zh: "通讯录匹配" }, path: "/home/contacts-match" },
      { key: "myai", label: { en: "My AI chat", zh: "My AI 对话" }, action: "myai" },
    ],
  },
  {
    key: "create",
    label: { en: "Create", zh: "创建" },
    icon: CirclePlus,
    path: "/home/create",
    group: "core",
    children: [
      { key: "moments", label: { en: "🎭 Moments", zh: "🎭 时光" }, path: "/home/create?tab=moments" },
      { key: "video", label: { en: "🎬 Video", zh: "🎬 视频" }, path: "/home/create?tab=video" },
      { key: "live", label: { en: "📺 Live", zh: "📺 直播" }, path: "/home/create?tab=live" },
      { key: "blog", label: { en: "✏️ Blog", zh: "✏️ 博客" }, path: "/home/create?tab=blog" },
      { key: "product", label: { en: "🛍 Product", zh: "🛍 新品" }, path: "/home/create?tab=product" },
      { key: "news", label: { en: "📰 News", zh: "📰 新闻" }, path: "/home/create?tab=news" },
    ],
  },
  {
    key: "apps",
    label: { en: "Apps", zh: "应用" },
    icon: LayoutGrid,
    path: "/home/apps",
    group: "core",
    children: [
      { key: "meeting", label: { en: "AI Meeting", zh: "AI 会议" }, path: "/home/meeting" },
      { key: "livestream", label: { en: "Livestream", zh: "直播" }, path: "/home/livestream" },
      { key: "classroom", label: { en: "AI Classroom", zh: "AI 课堂" }, path: "/home/classroom" },
      { key: "market", label: { en: "Number Market", zh: "Zumi号市场" }, path: "/home/apps/marketplace" },
      {
        key: "email",
        label: { en: "Zumi letterloom", zh: "Zumi letterloom" },
        path: "/home/apps/letterloom",
      },
      { key: "arena", label: { en: "Zumi Arena", zh: "Zumi Arena" }, path: "/home/arena" },
      { key: "live", label: { en: "Live Translation", zh: "AI 直播翻译" }, path: "/home/live" },
      { key: "mall", label: { en: "Zumi Mall", zh: "Zumi Mall" }, path: "/home/mall" },
      { key: "shortvideo", label: { en: "Short Video", zh: "短视频" }, path: "/create/video" },
    ],
  },
  {
    key: "profile",
    label: { en: "Profile", zh: "我的" },
    icon: UserRound,
    path: "/home/profile",
    group: "core",
    children: [
      { key: "me", label: { en: "Profile", zh: "个人主页" }, path: "/home/profile" },
      { key: "avatar", label: { en: "Avatar Editor", zh: "头像编辑" }, path: "/home/avatar-editor" },
      { key: "myaiav", label: { en: "My AI Avatar", zh: "My AI 形象" }, path: "/home/profile/avatar" },
      { key: "posts", label: { en: "My Posts", zh: "我的帖子" }, path: "/home/profile/posts" },
      { key: "vip", label: { en: "VIP", zh: "VIP" }, path: "/home/vip" },
      { key: "vipstatus", label: { en: "VIP Status", zh: "VIP 状态" }, path: "/home/profile/vip-status" },
      { key: "votes", label: { en: "My Votes", zh: "我的投票" }, path: "/home/profile/votes" },
      { key: "circle", label: { en: "My Circle", zh: "我的圈子" }, path: "/home/profile/circle" },
      { key: "team", label: { en: "My Team", zh: "我的团队" }, path: "/home/profile/team" },
      { key: "kyc", label: { en: "KYC", zh: "实名认证" }, path: "/home/me/kyc" },
      { key: "orgup", label: { en: "Org Upgrade", zh: "升级机构号" }, path: "/home/profile/org-upgrade" },
      { key: "feedback", label: { en: "Feedback", zh: "反馈" }, path: "/home/feedback" },
      {
        key: "extacc",
        label: { en: "Connected", zh: "已连接账号" },
        path: "/home/settings/external-accounts",
      },
      {
        key: "publishrep",
        label: { en: "Publish Reports", zh: "发布偏好" },
        path: "/home/settings/publish-reports",
      },
      { key: "forgot", label: { en: "Forgot Password", zh: "找回密码" }, path: "/home/me/forgot" },
    ],
  },
  {
    key: "dial",
    label: { en: "Dial", zh: "拨号" },
    icon: Phone,
    action: "dial",
    group: "tools",
  },
  {
    key: "meeting",
    label: { en: "Meetings", zh: "会议" },
    icon: Video,
    path: "/home/meeting",
    group: "tools",
    children: [
      { key: "audiovideo", label: { en: "Audio/Video Meeting", zh: "音视频会议" }, path: "/home/meeting" },
      {
        key: "avatarmeet",
        label: { en: "Avatar Meeting", zh: "分身会议" },
        path: "/home/meeting?mode=avatar",
      },
      { key: "bigevent", label: { en: "Large Gathering", zh: "大型集会" }, path: "/home/livestream" },
      { key: "translive", label: { en: "Live Translation", zh: "AI 直播翻译" }, path: "/home/live" },
      { key: "joinbynum", label: { en: "Join by Number", zh: "用号码加入" }, path: "/home/activity/join" },
    ],
  },
  {
    key: "wallet",
    label: { en: "Wallet", zh: "钱包" },
    icon: Wallet,
    path: "/home/wallet",
    group: "tools",
    children: [
      { key: "wmain", label: { en: "Main Wallet", zh: "主钱包" }, path: "/home/wallet" },
      { key: "wmyai", label: { en: "AI Wallet", zh: "AI 钱包" }, path: "/home/wallet/myai" },
      { key: "wtransfer", label: { en: "Transfer", zh: "转账" }, path: "/home/wallet/transfer" },
      {
        key: "wrecharge",
        label: { en: "Quon Recharge", zh: "Quon 充值" },
        path: "/home/wallet/quon-recharge",
      },
      { key: "wmainh", label: { en: "Main History", zh: "主钱包流水" }, path: "/home/wallet/main/history" },
      { key: "waih", label: { en: "AI History", zh: "AI 钱包流水" }, path: "/home/wallet/ai/history" },
      { key: "points", label: { en: "Points", zh: "积分明细" }, path: "/home/profile/points" },
    ],
  },
  {
    key: "admin",
    label: { en: "Admin", zh: "管理" },
    icon: ShieldCheck,
    path: "/home/admin/me",
    group: "tools",
    children: [
      { key: "amyhub", label: { en: "Personal Admin", zh: "个人管理" }, path: "/home/admin/me" },
      { key: "aorg", label: { en: "Org Admin", zh: "机构管理" }, path: "/home/admin/org" },
      { key: "aplat", label: { en: "Platform Admin", zh: "平台管理" }, path: "/home/admin/platform" },
    ],
  },
];
