export const PHONE_DIAL_CODES = [
  { code: "+61", iso: "AU", flag: "🇦🇺", name: "AU" },
  { code: "+86", iso: "CN", flag: "🇨🇳", name: "CN" },
  { code: "+1", iso: "US", flag: "🇺🇸", name: "US" },
  { code: "+44", iso: "GB", flag: "🇬🇧", name: "GB" },
  { code: "+81", iso: "JP", flag: "🇯🇵", name: "JP" },
  { code: "+82", iso: "KR", flag: "🇰🇷", name: "KR" },
  { code: "+65", iso: "SG", flag: "🇸🇬", name: "SG" },
  { code: "+852", iso: "HK", flag: "🇭🇰", name: "HK" },
] as const;
