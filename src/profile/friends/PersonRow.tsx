import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ListRow } from "@/ui/content/ListRow";
import type { Person } from "./api";
import { texts } from "./texts";
import type { RequestState } from "./useFriendRequests";

export function PersonRow({
  person,
  state,
  onAdd,
}: {
  person: Person;
  state: RequestState;
  onAdd: () => void;
}) {
  const t = useText();
  return (
    <ListRow
      truncate
      leading={
        <UserAvatar size="lg" src={person.avatar_url} name={person.display_name || person.zumi_number} />
      }
      title={person.display_name || t(texts.unnamed)}
      description={<span className="tabular-nums">{person.zumi_number}</span>}
      trailing={
        <Button
          size="sm"
          variant={state === "add" ? "primary" : "secondary"}
          disabled={state !== "add"}
          onClick={onAdd}
        >
          {t(texts[state])}
        </Button>
      }
    />
  );
}
