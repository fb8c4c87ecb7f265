import { FileSpreadsheet, FileText, FileType } from "lucide-react";
import { IconTile } from "@/ui/content/IconTile";
import type { Tone } from "@/ui/tone";

const DOCUMENT_FORMAT_ICONS = new Map([
  ["pdf", FileType],
  ["docx", FileText],
  ["xlsx", FileSpreadsheet],
]);

const DOCUMENT_FORMAT_CLASSES = new Map<string, Tone>([
  ["pdf", "danger"],
  ["docx", "info"],
  ["xlsx", "success"],
]);

export function FormatTile({ format }: { format: string }) {
  return (
    <IconTile
      icon={DOCUMENT_FORMAT_ICONS.get(format) ?? FileText}
      tone={DOCUMENT_FORMAT_CLASSES.get(format) ?? "neutral"}
    />
  );
}
