import { Mic, MicOff, Video, VideoOff } from "lucide-react";
import { useObservable } from "@/core/async/useObservable";
import type { Visit } from "@/core/onAir/visit";
import { IconButton } from "@/ui/actions/IconButton";

/** The host's microphone and camera. */
export function DeviceSwitches({ visit }: { visit: Visit }) {
  const { microphone, camera } = useObservable(visit.wishes);
  return (
    <>
      <IconButton
        label={microphone ? "静音" : "取消静音"}
        icon={microphone ? Mic : MicOff}
        variant={microphone ? "secondary" : "danger"}
        onClick={() => visit.toggle("microphone")}
      />
      <IconButton
        label={camera ? "关闭摄像头" : "打开摄像头"}
        icon={camera ? Video : VideoOff}
        variant={camera ? "secondary" : "danger"}
        onClick={() => visit.toggle("camera")}
      />
    </>
  );
}
