export const texts = {
  votingEnds: { en: "Voting ends: ", zh: "投票截止：" },
  undecided: { en: "TBD", zh: "待定" },
  voteNow: { en: "Vote Now →", zh: "立即投票 →" },
  contestants: { en: "Contestants", zh: "参赛选手" },
  votes: { en: "votes", zh: "票" },
  vote: { en: "Vote", zh: "投票" },
  rankings: { en: "Live Rankings", zh: "实时排名" },
  choose: { en: "Choose Contestant", zh: "选择选手" },
  search: { en: "Search by name or country...", zh: "搜索选手名字或国家..." },
  none: { en: "No contestants yet", zh: "暂无参赛选手" },
  noMatch: { en: "No contestants found", zh: "未找到匹配选手" },
  confirm: { en: "Confirm Vote →", zh: "确认投票 →" },
};
