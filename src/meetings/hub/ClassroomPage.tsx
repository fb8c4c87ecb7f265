import { GraduationCap } from "lucide-react";
import { ActivityHub } from "./ActivityHub";
import { texts } from "./texts";

export default function ClassroomPage() {
  return (
    <ActivityHub
      sessionType="education"
      title={texts.classroom}
      emoji="📚"
      icon={GraduationCap}
      scheduleLabel={texts.newClass}
    />
  );
}
