/*
 * Draws the bar of buttons under the demo room. The microphone and camera buttons keep their state
 * here, while sharing, the raised hand and leaving are passed up through callbacks, since other
 * parts of the room show or act on them. Picking an entry from the share menu hands the whole
 * sample to the parent.
 */
import { clsx } from "clsx";
import {
  FileText,
  Film,
  Hand,
  Languages,
  Mic,
  MicOff,
  PhoneOff,
  Presentation,
  ScreenShare,
  Video,
  VideoOff,
} from "lucide-react";
import { useState } from "react";
import { IconButton } from "@/ui/actions/IconButton";
import { Menu, MenuItem, MenuLabel } from "@/ui/overlays/Menu";
import { ControlBar } from "../room/RoomFrame";

/**
 * The type serves as the React key in the menu, so it must differ between entries. No file is
 * opened: the name is just text that the room displays.
 */
const SAMPLES = [
  { type: "PPT", label: "PPT 演示", file: "Q1-Roadmap.pptx", icon: Presentation },
  { type: "VIDEO", label: "视频", file: "Demo-Video.mp4", icon: Film },
  { type: "DOC", label: "文档", file: "Spec-v2.pdf", icon: FileText },
];

export type Sample = (typeof SAMPLES)[number];

/**
 * Sharing and the raised hand are controlled: the bar shows what it is given and changes only when
 * the parent passes new values.
 */
interface DemoControlsProps {
  isSharing: boolean;
  onShare: (sample: Sample) => void;
  handRaised: boolean;
  onHandChange: (raised: boolean) => void;
  onEnd: () => void;
}

export function DemoControls({ isSharing, onShare, handRaised, onHandChange, onEnd }: DemoControlsProps) {
  // Both start switched on and are told to nobody, so toggling them leaves the participant tiles
  // unchanged.
  const [micOn, setMicOn] = useState(true);
  const [cameraOn, setCameraOn] = useState(true);
  return (
    <ControlBar>
      <IconButton
        label="麦克风"
        icon={micOn ? Mic : MicOff}
        variant={micOn ? "secondary" : "danger-soft"}
        aria-pressed={micOn}
        onClick={() => setMicOn(!micOn)}
      />
      <IconButton
        label="摄像头"
        icon={cameraOn ? Video : VideoOff}
        variant={cameraOn ? "secondary" : "danger-soft"}
        aria-pressed={cameraOn}
        onClick={() => setCameraOn(!cameraOn)}
      />
      <Menu
        side="top"
        align="center"
        trigger={<IconButton label="共享" icon={ScreenShare} variant={isSharing ? "soft" : "secondary"} />}
      >
        <MenuLabel>共享内容</MenuLabel>
        {SAMPLES.map((sample) => (
          <MenuItem key={sample.type} icon={sample.icon} onSelect={() => onShare(sample)}>
            {sample.label}
          </MenuItem>
        ))}
      </Menu>
      <IconButton label="语言" icon={Languages} variant="secondary" />
      <IconButton
        label="举手"
        icon={Hand}
        variant="secondary"
        aria-pressed={handRaised}
        className={clsx(handRaised && "bg-warning text-black")}
        onClick={() => onHandChange(!handRaised)}
      />
      <IconButton label="结束" icon={PhoneOff} variant="danger" onClick={onEnd} />
    </ControlBar>
  );
}
