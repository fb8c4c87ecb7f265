export const texts = {
  title: { en: "About Zumi Mall", zh: "关于 Zumi Mall" },

  neutrality: { en: "Platform Neutrality", zh: "平台中立角色" },
  neutralityBody: {
    en: "Zumi Mall is a neutral marketplace: it only matches buyers with sellers and provides basic settlement. It issues no financial products or securities and endorses no outside loyalty points. Real-world assets, security tokens and crypto assets must be traded on compliant platforms elsewhere.",
    zh: "Zumi Mall 是中立的交易市场，仅撮合交易并提供基础结算。平台不发行任何金融产品或证券，也不为任何外部积分背书。现实世界资产、证券型代币及加密资产的交易，须通过外部合规平台进行。",
  },

  split: { en: "Transparent Split", zh: "透明分账" },
  digital: { en: "Digital goods", zh: "数字商品" },
  digitalShares: (creator: number | string, ecosystem: number | string) => ({
    en: `Creator ${creator}% / Ecosystem ${ecosystem}% (charity + circles + VIP + national + asset pool)`,
    zh: `创作者 ${creator}% / 生态反哺 ${ecosystem}%（慈善 + 商圈 + VIP + 国家分舵 + 资产池）`,
  }),
  physical: { en: "Physical goods", zh: "实物商品" },
  physicalShares: (merchant: number | string, ecosystem: number | string) => ({
    en: `Merchant ${merchant}% / Ecosystem ${ecosystem}%`,
    zh: `商家 ${merchant}% / 生态反哺 ${ecosystem}%`,
  }),
  splitOnIos: {
    en: "iOS digital goods go via Apple IAP (×1.43 price, 30% Apple fee), remainder distributed via V3.1",
    zh: "iOS 端数字商品须经 Apple IAP（× 1.43 价格，Apple 抽 30%）— 余款进 V3.1 分账",
  },

  origin: { en: "Three-tier Origin Verification", zh: "三层来源验证" },
  originTiers: [
    {
      mark: "✅",
      en: "Works made with My AI are certified automatically as they are listed, secured by a hash and a time stamp.",
      zh: "使用 My AI 创作的作品上架时自动认证，并以哈希与时间戳存证。",
    },
    {
      mark: "✅",
      en: "Works from elsewhere need a copyright, NFT or patent certificate.",
      zh: "外部来源的作品须提供版权、NFT 或专利证明。",
    },
    {
      mark: "❌",
      en: "Works of unclear ownership may not be listed. Repeated violations lead to a ban.",
      zh: "权属不明的作品禁止上架，屡次违规将被封禁。",
    },
  ],

  firewalls: { en: "Three Firewalls", zh: "三防火墙合规声明" },
  firewallRules: [
    {
      en: "Non-financial: the mall offers no investment advice and no financial products.",
      zh: "非金融：商城不提供任何投资建议或金融产品。",
    },
    {
      en: "Authorship liability: the seller bears full legal responsibility for the ownership of a work.",
      zh: "权属自负：卖家对作品权属承担全部法律责任。",
    },
    {
      en: "Risk isolation: outside points, real-world assets and security tokens are kept apart from the mall's business.",
      zh: "风险隔离：外部积分、现实世界资产与证券型代币均与商城业务相互隔离。",
    },
  ],

  footer: {
    en: "This statement is locked with V3.1. The project's master document is the canonical text.",
    zh: "本声明随 V3.1 锁定，以项目主文档为准。",
  },
};
