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

export type NavAction = "scan" | "newchat" | "myai" | "dial";

export type NavEntry = { key: string; label: string; labelEn: string } & (
  | { path: string; action?: undefined }
  | { action: NavAction; path?: undefined }
);

export type NavSection = NavEntry & {
  key: "home" | "messages" | "create" | "apps" | "profile" | "dial" | "meeting" | "wallet" | "admin";
  icon: LucideIcon;
  group: "core" | "tools";
  children?: NavEntry[];
};

/** An entry's two labels in the form that the text picker takes. */
export const labelOf = ({ label, labelEn }: NavEntry) => ({ en: labelEn, zh: label });

export const DESKTOP_NAV_TREE: [NavSection, ...NavSection[]] = [
  {
    key: "home",
    label: "首页",
    labelEn: "Home",
    icon: House,
    path: "/home",
    group: "core",
    children: [
      { key: "feed", label: "动态", labelEn: "Feed", path: "/home" },
      { key: "notif", label: "通知", labelEn: "Notifications", path: "/home/notifications" },
      { key: "invite", label: "邀请好友", labelEn: "Invite", path: "/home/invite" },
      { key: "scan", label: "扫一扫", labelEn: "Scan", action: "scan" },
    ],
  },
  {
    key: "messages",
    label: "消息",
    labelEn: "Messages",
    icon: MessageCircle,
    path: "/home/messages",
    group: "core",
    children: [
      { key: "all", label: "全部对话", labelEn: "All chats", path: "/home/messages" },
      { key: "newchat", label: "发起对话", labelEn: "New conversation", action: "newchat" },
      { key: "addfriend", label: "加好友", labelEn: "Add friend", path: "/home/add-friend" },
      { key: "contacts", label: "通讯录匹配", labelEn: "Contacts match", path: "/home/contacts-match" },
      { key: "myai", label: "My AI 对话", labelEn: "My AI chat", action: "myai" },
    ],
  },
  {
    key: "create",
    label: "创建",
    labelEn: "Create",
    icon: CirclePlus,
    path: "/home/create",
    group: "core",
    children: [
      { key: "moments", label: "🎭 时光", labelEn: "🎭 Moments", path: "/home/create?tab=moments" },
      { key: "video", label: "🎬 视频", labelEn: "🎬 Video", path: "/home/create?tab=video" },
      { key: "live", label: "📺 直播", labelEn: "📺 Live", path: "/home/create?tab=live" },
      { key: "blog", label: "✏️ 博客", labelEn: "✏️ Blog", path: "/home/create?tab=blog" },
      { key: "product", label: "🛍 新品", labelEn: "🛍 Product", path: "/home/create?tab=product" },
      { key: "news", label: "📰 新闻", labelEn: "📰 News", path: "/home/create?tab=news" },
    ],
  },
  {
    key: "apps",
    label: "应用",
    labelEn: "Apps",
    icon: LayoutGrid,
    path: "/home/apps",
    group: "core",
    children: [
      { key: "meeting", label: "AI 会议", labelEn: "AI Meeting", path: "/home/meeting" },
      { key: "livestream", label: "直播", labelEn: "Livestream", path: "/home/livestream" },
      { key: "classroom", label: "AI 课堂", labelEn: "AI Classroom", path: "/home/classroom" },
      { key: "market", label: "Zumi号市场", labelEn: "Number Market", path: "/home/apps/marketplace" },
      { key: "email", label: "Zumi letterloom", labelEn: "Zumi letterloom", path: "/home/apps/letterloom" },
      { key: "arena", label: "Zumi Arena", labelEn: "Zumi Arena", path: "/home/arena" },
      { key: "live", label: "AI 直播翻译", labelEn: "Live Translation", path: "/home/live" },
      { key: "mall", label: "Zumi Mall", labelEn: "Zumi Mall", path: "/home/mall" },
      { key: "shortvideo", label: "短视频", labelEn: "Short Video", path: "/create/video" },
    ],
  },
  {
    key: "profile",
    label: "我的",
    labelEn: "Profile",
    icon: UserRound,
    path: "/home/profile",
    group: "core",
    children: [
      { key: "me", label: "个人主页", labelEn: "Profile", path: "/home/profile" },
      { key: "avatar", label: "头像编辑", labelEn: "Avatar Editor", path: "/home/avatar-editor" },
      { key: "myaiav", label: "My AI 形象", labelEn: "My AI Avatar", path: "/home/profile/avatar" },
      { key: "posts", label: "我的帖子", labelEn: "My Posts", path: "/home/profile/posts" },
      { key: "vip", label: "VIP", labelEn: "VIP", path: "/home/vip" },
      { key: "vipstatus", label: "VIP 状态", labelEn: "VIP Status", path: "/home/profile/vip-status" },
      { key: "votes", label: "我的投票", labelEn: "My Votes", path: "/home/profile/votes" },
      { key: "circle", label: "我的圈子", labelEn: "My Circle", path: "/home/profile/circle" },
      { key: "team", label: "我的团队", labelEn: "My Team", path: "/home/profile/team" },
      { key: "kyc", label: "实名认证", labelEn: "KYC", path: "/home/me/kyc" },
      { key: "orgup", label: "升级机构号", labelEn: "Org Upgrade", path: "/home/profile/org-upgrade" },
      { key: "feedback", label: "反馈", labelEn: "Feedback", path: "/home/feedback" },
      { key: "extacc", label: "已连接账号", labelEn: "Connected", path: "/home/settings/external-accounts" },
      {
        key: "publishrep",
        label: "发布偏好",
        labelEn: "Publish Reports",
        path: "/home/settings/publish-reports",
      },
      { key: "forgot", label: "找回密码", labelEn: "Forgot Password", path: "/home/me/forgot" },
    ],
  },
  {
    key: "dial",
    label: "拨号",
    labelEn: "Dial",
    icon: Phone,
    action: "dial",
    group: "tools",
  },
  {
    key: "meeting",
    label: "会议",
    labelEn: "Meetings",
    icon: Video,
    path: "/home/meeting",
    group: "tools",
    children: [
      { key: "audiovideo", label: "音视频会议", labelEn: "Audio/Video Meeting", path: "/home/meeting" },
      { key: "avatarmeet", label: "分身会议", labelEn: "Avatar Meeting", path: "/home/meeting?mode=avatar" },
      { key: "bigevent", label: "大型集会", labelEn: "Large Gathering", path: "/home/livestream" },
      { key: "translive", label: "AI 直播翻译", labelEn: "Live Translation", path: "/home/live" },
      { key: "joinbynum", label: "用号码加入", labelEn: "Join by Number", path: "/home/activity/join" },
    ],
  },
  {
    key: "wallet",
    label: "钱包",
    labelEn: "Wallet",
    icon: Wallet,
    path: "/home/wallet",
    group: "tools",
    children: [
      { key: "wmain", label: "主钱包", labelEn: "Main Wallet", path: "/home/wallet" },
      { key: "wmyai", label: "AI 钱包", labelEn: "AI Wallet", path: "/home/wallet/myai" },
      { key: "wtransfer", label: "转账", labelEn: "Transfer", path: "/home/wallet/transfer" },
      { key: "wrecharge", label: "Quon 充值", labelEn: "Quon Recharge", path: "/home/wallet/quon-recharge" },
      { key: "wmainh", label: "主钱包流水", labelEn: "Main History", path: "/home/wallet/main/history" },
      { key: "waih", label: "AI 钱包流水", labelEn: "AI History", path: "/home/wallet/ai/history" },
      { key: "points", label: "积分明细", labelEn: "Points", path: "/home/profile/points" },
    ],
  },
  {
    key: "admin",
    label: "管理",
    labelEn: "Admin",
    icon: ShieldCheck,
    path: "/home/admin/me",
    group: "tools",
    children: [
      { key: "amyhub", label: "个人管理", labelEn: "Personal Admin", path: "/home/admin/me" },
      { key: "aorg", label: "机构管理", labelEn: "Org Admin", path: "/home/admin/org" },
      { key: "aplat", label: "平台管理", labelEn: "Platform Admin", path: "/home/admin/platform" },
    ],
  },
];
