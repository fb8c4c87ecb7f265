import { fixedDocument } from "../content.ts";

export const circleRules = fixedDocument({ en: "B-Circle rules", zh: "商圈规则" }, [
  {
    heading: { en: "Your two circles", zh: "你的两个商圈" },
    paragraphs: [
      {
        en: "B, the first circle, holds the people whom you invited yourself. You earn a share on it.",
        zh: "B 第一商圈由你直接邀请的用户组成，你可获得分成。",
      },
      {
        en: "C, the second circle, holds the people whom they invited in turn. You earn a share on it too. My Circle shows both.",
        zh: "C 第二商圈由第一商圈成员邀请的用户组成，你同样可获得分成。当前比例见「我的商圈」。",
      },
    ],
  },
  {
    heading: { en: "Inviting", zh: "如何邀请" },
    paragraphs: [
      {
        en: "Your Zumi number is your referral code. Whoever registers through your link or QR code joins your first circle.",
        zh: "你的 Zumi 号就是邀请码。通过你的邀请链接或二维码注册的用户，会加入你的第一商圈。",
      },
    ],
  },
  {
    heading: { en: "When a member counts", zh: "成员何时生效" },
    paragraphs: [
      {
        en: "A new member first passes the identity check and then makes a first purchase, which activates them. Until then, the points that you earn for them are pending.",
        zh: "新成员先完成身份验证，再完成首次购买，即被激活。激活之前，你因其获得的积分处于待生效状态。",
      },
      {
        en: "Active members also count towards your VIP level. Expired and revoked ones do not.",
        zh: "活跃成员同时计入你的 VIP 晋升进度；已过期或已撤销的成员不计入。",
      },
    ],
  },
]);

export const vipRules = fixedDocument({ en: "VIP rules", zh: "VIP 规则" }, [
  {
    heading: { en: "Earned, never purchased", zh: "VIP 只能赢得，不能购买" },
    paragraphs: [
      {
        en: "VIP status comes from growing your circles. There is no way to buy it.",
        zh: "VIP 身份来自商圈的成长，平台不提供任何购买途径。",
      },
    ],
  },
  {
    heading: { en: "The ladder", zh: "等级阶梯" },
    paragraphs: [
      {
        en: "The rungs are Associate, CV, V, V1, V2 and V3.",
        zh: "等级由低到高依次为：准会员、CV、V、V1、V2、V3。",
      },
      {
        en: "100 activated first-circle members make you an Associate (Qualified). Each further rung needs 15 activated first-circle members at the rung below it or higher: 15 Associates for CV, 15 CVs for V, and so on. A level that is no longer earned falls after a warning of 30 days.",
        zh: "第一商圈有 100 位已激活成员即成为准会员。此后每晋升一级，需要第一商圈有 15 位已激活成员达到前一级或更高等级：15 位准会员晋升 CV，15 位 CV 晋升 V，依此类推。不再满足条件时，将在 30 天警告期后降级。",
      },
    ],
  },
  {
    heading: { en: "Pseudo VIP", zh: "准 VIP" },
    paragraphs: [
      {
        en: "From V upwards you may lift members of your first circle to the pseudo level one rung below your own.",
        zh: "V 及以上等级的用户，可授权第一商圈成员成为比自己低一级的准 VIP。",
      },
      {
        en: "They are evaluated for nine months, with milestones on days 90, 180 and 270. Whoever keeps to them is promoted to the formal level. A failure also demotes the authorizer by one tier.",
        zh: "考核期为 9 个月，里程碑分别在第 90、180 和 270 天。按期达标者转为正式等级；考核失败时，授权人同时降一级。",
      },
    ],
  },
]);

export const introduction = fixedDocument({ en: "Zumi Ecosystem intro", zh: "Zumi 生态介绍" }, [
  {
    heading: { en: "One number for everything", zh: "一个号码，连接一切" },
    paragraphs: [
      {
        en: "Every user owns a Zumi number of 11 digits. It is your public handle, the number on which you are called, and your referral code.",
        zh: "每位用户拥有一个 11 位的 Zumi 号。它既是你的公开身份，也是通话号码和邀请码。",
      },
    ],
  },
  {
    heading: { en: "Chat and calls", zh: "聊天与通话" },
    paragraphs: [
      {
        en: "Chat one to one or in groups, and place voice and video calls. Messages and speech are translated live, so each side keeps its own language.",
        zh: "支持单聊、群聊以及语音和视频通话。消息与语音均可实时翻译，双方各用自己的语言即可交流。",
      },
    ],
  },
  {
    heading: { en: "My AI", zh: "My AI 个人助理" },
    paragraphs: [
      {
        en: "Your own assistant answers questions, changes settings and writes documents. It spends only from its own wallet, after you have signed its contract and within the limits that you grant.",
        zh: "专属助理可以回答问题、修改设置、生成文档。只有在你签署合约并授权之后，它才能在限额内使用 AI 执行钱包的资金。",
      },
    ],
  },
  {
    heading: { en: "Wallet and Quon", zh: "钱包与 Quon" },
    paragraphs: [
      {
        en: "Quon is the currency of Zumi Chat. Buy it, transfer it or send it as a red packet; every movement stands in your history.",
        zh: "Quon 是 Zumi Chat 的站内货币，可以购买、转账或发红包，每一笔变动都记入钱包明细。",
      },
    ],
  },
  {
    heading: { en: "Circles and VIP", zh: "商圈与 VIP" },
    paragraphs: [
      {
        en: "The people whom you invite form your circles. As they grow, you earn points and climb the VIP ladder.",
        zh: "你邀请的用户组成你的商圈。随着商圈成长，你将获得积分并晋升 VIP 等级。",
      },
    ],
  },
]);
