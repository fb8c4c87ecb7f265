import { formatZumiNumber, ZUMI_NUMBER_LENGTH } from "@/core/identity/zumiNumber";
import { SECONDARY_PATH } from "@/numbers/listings/paths";
import { lookUpRequest } from "@/numbers/market/suggestions";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Card } from "@/ui/content/Card";
import { type Conditions, summarise } from "./conditions";

const FILLERS = [
  { digit: "0", title: "整尾号" },
  { digit: "5", title: "全 5" },
  { digit: "8", title: "全 8（保留池/拍卖）" },
];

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
      {/^(19|20)\d{6}$/.test(digits) && (
        <p>
          🎂 看起来像生日（YYYYMMDD）。请嵌入已开放号段，例如 <b className="font-mono text-fg">211{digits}</b>{" "}
          或 <b className="font-mono text-fg">999{digits}</b>。
        </p>
      )}
      {digits.length <= 7 && (
        <>
          <p>补齐为 11 位查询：</p>
          <ChipRow wrap>
            {FILLERS.map(({ digit, title }) => {
              const number = digits.padEnd(ZUMI_NUMBER_LENGTH, digit);
              return (
                <Chip
                  key={digit}
                  title={title}
                  className="tabular-nums"
                  onClick={() => onAsk(lookUpRequest(number))}
                >
                  {formatZumiNumber(number)}
                </Chip>
              );
            })}
          </ChipRow>
          <p>点击直接查询是否可一手生成。</p>
        </>
      )}
    </Card>
  );
}
