import { SECONDARY_PATH } from "@/numbers/listings/paths";
import { SuggestedNumbers } from "@/numbers/market/SuggestedNumbers";
import { lookUpRequest } from "@/numbers/market/suggestions";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { type Conditions, summarise } from "./conditions";

type Ask = (text: string) => unknown;

export function NothingFound({ conditions, onAsk }: { conditions: Conditions; onAsk: Ask }) {
  const { query } = conditions;
  return (
    <>
      <p className="text-sm">
        已查过 <b>二手 / 平台直售 / 拍卖 / 别人持有</b> 全部 4 个已发行池子， 没找到{" "}
        <b>含「{query || summarise(conditions)}」</b> 的 Zumi 号。
      </p>
      {/^\d{1,10}$/.test(query) && <Completions digits={query} onAsk={onAsk} />}
      <div className="flex flex-wrap gap-2">
        <ButtonLink size="sm" variant="outline" to={SECONDARY_PATH}>
          浏览全部
        </ButtonLink>
        <Button size="sm" className="grow" onClick={() => onAsk("我想看可一手生成的靓号")}>
          ✨ 看可一手生成的号
        </Button>
      </div>
    </>
  );
}

function Completions({ digits, onAsk }: { digits: string; onAsk: Ask }) {
  return (
    <Card variant="inset" padding="sm" className="flex flex-col gap-2 text-muted text-xs">
      <p className="font-medium text-fg">ℹ️ 没查到「{digits}」为子串的二手号。</p>
      <p>Zumi 号必须 11 位。输入完整 11 位号可查询是否能一手生成,或试试下面的补齐方案 👇</p>
      <SuggestedNumbers
        digits={digits}
        onPick={(number) => onAsk(lookUpRequest(number))}
        lead={
          /^(19|20)\d{6}$/.test(digits)
            ? "🎂 看起来像生日（YYYYMMDD）。请嵌入已开放号段，例如："
            : "补齐为 11 位查询："
        }
        note="点击直接查询是否可一手生成。"
      />
    </Card>
  );
}
