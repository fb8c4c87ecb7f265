import { useMutation } from "@tanstack/react-query";
import { Download, Eye } from "lucide-react";
import { useText } from "@/core/language/useText";
import { downloadStored } from "@/platform/download";
import { Button } from "@/ui/actions/Button";
import type { GeneratedFile } from "./api";
import { FormatTile } from "./FormatTile";
import { formatFileSize } from "./formatFileSize";
import { texts } from "./texts";

const openInNewTab = (address: string) => window.open(address, "_blank", "noopener,noreferrer");

export function FileCard({ file }: { file: GeneratedFile }) {
  const t = useText();
  const download = useMutation({
    mutationFn: (address: string) => downloadStored(address, file.file_name),
    onError(error, address) {
      console.error("[assistant/documents] the download failed:", error);
      openInNewTab(address);
    },
  });

  return (
    <>
      <div className="flex items-center gap-3">
        <FormatTile format={file.format} />
        <div className="min-w-0">
          <p title={file.file_name} className="truncate font-medium text-sm">
            {file.file_name}
          </p>
          <p className="text-muted text-xs tabular-nums">
            {[file.format.toUpperCase(), formatFileSize(file.size), t(texts.lifetime)].join(" · ")}
          </p>
        </div>
      </div>
      <div className="flex gap-2 *:grow">
        {file.format === "pdf" && (
          <Button
            variant="secondary"
            size="sm"
            icon={Eye}
            onClick={() => openInNewTab(file.preview_url ?? file.file_url)}
          >
            {t(texts.preview)}
          </Button>
        )}
        <Button
          size="sm"
          icon={Download}
          loading={download.isPending}
          onClick={() => download.mutate(file.download_url ?? file.file_url)}
        >
          {t(texts.download)}
        </Button>
      </div>
    </>
  );
}
