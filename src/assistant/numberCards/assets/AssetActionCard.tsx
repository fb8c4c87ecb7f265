import { type IntentCardProps, IntentText } from "@/core/intents/IntentCard";
import { firstText, paramsOf } from "@/core/intents/intentResult";
import { InheritanceSetupCard } from "./InheritanceSetupCard";
import { LoanApplyCard } from "./LoanApplyCard";
import { SubGrantCreateCard } from "./SubGrantCreateCard";

export default function AssetActionCard({ result, onResult }: IntentCardProps) {
  const handler = firstText(result.result, "handler");
  const card = {
    title: firstText(result.result, "name_cn") ?? "资产操作",
    params: paramsOf(result),
    onResult,
  };
  switch (handler) {
    case "assets.inheritance.setup":
      return <InheritanceSetupCard {...card} />;
    case "assets.loan.apply":
      return <LoanApplyCard {...card} />;
    case "assets.subgrant.create":
      return <SubGrantCreateCard {...card} />;
    default:
      return <IntentText>未识别的资产操作：{handler}</IntentText>;
  }
}
