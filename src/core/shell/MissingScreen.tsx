import { RotateCw } from "lucide-react";
import { LoadingState } from "@/ui/frame/LoadingState";
import { StateMessage } from "@/ui/frame/StateMessage";
import { pickText } from "../language/text";
import { useLaterRelease } from "./laterRelease";

const texts = {
  updated: { en: "Zumi has been updated", zh: "Zumi 已更新" },
  opensLater: {
    en: "This page opens when your call or upload has ended.",
    zh: "通话或上传结束后，会自动打开此页面。",
  },
};

/** Stands in for a screen whose code could not be fetched. Unless a release has taken it away, that is a failure. */
export function MissingScreen({ error }: { error: unknown }) {
  const release = useLaterRelease();
  if (release === "none") throw error;
  if (release !== "waiting") return <LoadingState className="h-full" />;
  return (
    <StateMessage
      role="status"
      className="h-full"
      icon={RotateCw}
      title={pickText(texts.updated, "anyZh")}
      description={pickText(texts.opensLater, "anyZh")}
    />
  );
}
