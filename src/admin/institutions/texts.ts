/**
 * Wording of the institutional KYC panel in English and Chinese. Here notes labels the note stored
 * with an application, while reviewNotes labels the field in which an operator types one.
 */
export const texts = {
  none: { en: "No applications", zh: "暂无机构 KYC 申请" },
  people: {
    en: "People's identity documents are under 3·Operations › Numbers › Risk › KYC Review.",
    zh: "个人证件审核在「3·业务运营 › 号码市场 › 风控监控 › KYC 审核」",
  },
  company: { en: "Company", zh: "公司名称" },
  registration: { en: "Reg #", zh: "注册号" },
  tax: { en: "Tax #", zh: "税号" },
  address: { en: "Address", zh: "地址" },
  licence: { en: "View Business License", zh: "查看营业执照" },
  reviewNotes: { en: "Review Notes", zh: "审核备注" },
  notes: { en: "Notes", zh: "备注" },
  approve: { en: "Approve", zh: "通过" },
  approved: { en: "Approved", zh: "已通过" },
};
