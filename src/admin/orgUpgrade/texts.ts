/**
 * Holds the wording of the upgrade page in English and Chinese, each entry being a pair from which
 * the reader's language is picked when it is shown. Figures inside the sentences are plain text:
 * the 10MB in documentsNote and tooLarge repeats ORG_KYC_DOC_MAX_BYTES, and the "4 advanced" in
 * notEligible matches the number of checks that readFounder asks for. A change to either has to be
 * made here by hand, in both languages.
 */
export const texts = {
  title: { en: "Upgrade to Organization", zh: "升级为机构账号" },
  notEligible: {
    en: "Strict KYC required (basic + 4 advanced)",
    zh: "需要先完成严格 KYC(基础认证 + 4 项高级)",
  },
  verify: { en: "Verify", zh: "去认证" },
  about: {
    en: "An organization can invite sub-roles for finance/support/ops. One owner per org; transferable or deactivatable.",
    zh: "机构账号可邀请子角色,管理财务/客服/运营等。owner 一人对应一个机构,可转让或注销。",
  },
  name: { en: "Organization name", zh: "机构名称" },
  namePlaceholder: { en: "e.g. Harbour Light Studio", zh: "例如:星河文化传媒" },
  country: { en: "Country / Region", zh: "注册国家/地区" },
  countryPlaceholder: { en: "Search (zh / en / code)", zh: "搜索国家(中文/英文/代码)" },
  noMatches: { en: "No matches", zh: "无匹配国家" },
  selected: { en: "Selected: ", zh: "已选:" },
  documents: { en: "Organization KYC documents", zh: "机构 KYC 资料" },
  documentsNote: { en: "JPG/PNG/PDF, ≤ 10MB each", zh: "支持 JPG/PNG/PDF,单个文件 ≤ 10MB" },
  uploaded: { en: "Uploaded", zh: "已上传" },
  tooLarge: { en: "File must be under 10MB", zh: "文件不能超过 10MB" },
  terms: {
    en: "I agree to the Organization Terms: owner is responsible for all org actions; one org per person; transfer/deactivate requires confirmation.",
    zh: "我已阅读并同意《机构账号条款》:owner 对机构内所有行为负责;一人一机构;转让/注销需二次确认。",
  },
  submit: { en: "Submit", zh: "提交升级申请" },
  nameLength: { en: "Org name 1-50 chars", zh: "机构名 1-50 字" },
  selectCountry: { en: "Please select country", zh: "请选择国家" },
  uploadAll: { en: "Please upload all required documents", zh: "请上传所有必填文件" },
  agreeFirst: { en: "Please agree to terms", zh: "请同意条款" },
  ownsOne: { en: "You already own an organization, redirecting...", zh: "你已拥有一个机构,正在跳转..." },
  failed: { en: "Upgrade failed", zh: "升级失败" },
  created: { en: "Organization created ✅", zh: "机构创建成功 ✅" },
};

/**
 * Maps refusal codes to sentences the page already has, so rewording notEligible or uploadAll
 * changes the refusal as well.
 */
export const refusals = { strict_kyc_required: texts.notEligible, documents_missing: texts.uploadAll };
