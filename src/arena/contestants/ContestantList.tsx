import { regionalIndicatorFlag } from "@/core/identity/countries";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { grouped } from "../season/figures";
import type { Contestant } from "./contestant";

const listFlag = (code: string) => (["PH", "TH"].includes(code) ? regionalIndicatorFlag(code) : "🌍");

export function ContestantList({ contestants }: { contestants: Contestant[] }) {
  return (
    <ListGroup>
      {contestants.map(({ id, name, country_code, rank, total_votes }) => (
        <ListRow
          key={id}
          leading={<span className="text-2xl">{listFlag(country_code)}</span>}
          title={name}
          description={`${country_code} · #${rank}`}
          value={`${grouped(total_votes)} votes`}
        />
      ))}
    </ListGroup>
  );
}
