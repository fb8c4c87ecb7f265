import { Mic, MicOff, Video, VideoOff } from "lucide-react";
import { useState } from "react";
import { IconButton } from "@/ui/actions/IconButton";
import type { LiveRtcClient } from "./LiveRtcClient";

/** The host's microphone and camera. There is nothing to switch until they are on air. */
export function DeviceSwitches({ rtc }: { rtc: LiveRtcClient | null }) {
  const [muted, setMuted] = useState(false);
  const [cameraOn, setCameraOn] = useState(true);
  return (
    <>
      <IconButton
        label={muted ? "取消静音" : "静音"}
        icon={muted ? MicOff : Mic}
        variant={muted ? "danger" : "secondary"}
        disabled={!rtc}
        onClick={() => {
          rtc?.setMuted(!muted);
          setMuted(!muted);
        }}
      />
      <IconButton
        label={cameraOn ? "关闭摄像头" : "打开摄像头"}
        icon={cameraOn ? Video : VideoOff}
        variant={cameraOn ? "secondary" : "danger"}
        disabled={!rtc}
        onClick={() => {
          rtc?.setVideoOn(!cameraOn);
          setCameraOn(!cameraOn);
        }}
      />
    </>
  );
}
