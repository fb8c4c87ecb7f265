import { Radio } from "lucide-react";
import { ActivityHub } from "./ActivityHub";
import { texts } from "./texts";

export default function LivestreamPage() {
  return (
    <ActivityHub
      sessionType="livestream"
      title={texts.livestream}
      emoji="📺"
      icon={Radio}
      scheduleLabel={texts.goLive}
    />
  );
}
