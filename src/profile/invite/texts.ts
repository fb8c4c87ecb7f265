/**
 * Holds the wording of the invitation page and its figures, as plain texts or as functions that
 * fill in values. `ReferralFigures` looks up `invited`, `firstCircle` and `points` by the names of
 * its figures, so those keys must stay in step.
 */
export const texts = {
  title: { en: "Invite Friends", zh: "邀请好友" },
  myNumber: { en: "My Zumi Number", zh: "我的Zumi号 / My Zumi Number" },
  copyNumber: { en: "Copy number", zh: "复制号码" },
  numberCopied: { en: "Number copied ✓", zh: "号码已复制 ✓" },
  shareNumber: {
    en: "Share this number for friends to use when registering",
    zh: "把号码分享给好友，注册时填写即可",
  },
  scan: { en: "Scan to register with referral code", zh: "扫码注册，自动填写邀请码" },
  // The link stands on a line of its own, after the number.
  invitation: (number: string, link: string) => ({
    en: `Join Zumi Chat! Use my referral code: ${number}\n${link}`,
    zh: `加入Zumi Chat！使用我的邀请码：${number}\n${link}`,
  }),
  weChat: { en: "WeChat", zh: "微信" },
  copiedForWeChat: { en: "Link copied, open WeChat to share", zh: "链接已复制，请打开微信粘贴分享" },
  copyLink: { en: "Copy Link", zh: "复制链接" },
  copied: { en: "Copied ✓", zh: "已复制 ✓" },
  addFriends: { en: "Add friends on Zumi", zh: "添加 Zumi 好友" },
  invited: { en: "Invited", zh: "已邀请" },
  firstCircle: { en: "1st Circle", zh: "第一商圈" },
  points: { en: "Points", zh: "积分" },
  progress: { en: "Associate Progress", zh: "准会员进度" },
  // The count is not capped, so it may exceed the target.
  invitedOf: (count: number, target: number) => ({
    en: `${count} / ${target} invited`,
    zh: `已邀请 ${count} / 需要 ${target} 人`,
  }),
  goal: { en: "100 active 1st circle users to become Associate", zh: "第一商圈100名有效用户即可成为准会员" },
};
