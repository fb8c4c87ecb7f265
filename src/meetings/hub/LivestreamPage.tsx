import { Globe, Radio } from "lucide-react";
import { useText } from "@/core/language/useText";
import { LIVE_LIST_PATH } from "@/core/live/liveRoom";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { ActivityHub } from "./ActivityHub";
import { textRule, texts } from "./texts";

export default function LivestreamPage() {
  const t = useText(textRule);
  return (
    <ActivityHub
      sessionType="livestream"
      title={texts.livestream}
      emoji="📺"
      icon={Radio}
      scheduleLabel={texts.goLive}
      alternative={
        <ListGroup>
          <ListRow
            to={LIVE_LIST_PATH}
            icon={Globe}
            title={t(texts.publicRooms)}
            description={t(texts.publicRoomsHint)}
          />
        </ListGroup>
      }
    />
  );
}
