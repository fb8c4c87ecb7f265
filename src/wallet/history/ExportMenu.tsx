/*
 * Offers a wallet's history as a CSV or XLSX download. Choosing a format starts the mutation,
 * which fetches the file, saves it and passes on `cut`, the mark of a history that did not fit. A
 * toast then reports success, failure or the cut, and from the last the user can start the same
 * mutation for the older entries. In the native app nothing is fetched; a toast points to the
 * website instead.
 */
import { useMutation } from "@tanstack/react-query";
import { Download, FileSpreadsheet, FileText } from "lucide-react";
import { toast } from "sonner";
import { serverTime } from "@/core/async/serverClock";
import { BackendError } from "@/core/backend/outcome";
import { useText } from "@/core/language/useText";
import { WEB_APP_ORIGIN } from "@/core/settings";
import { downloadFile } from "@/platform/download";
import { isNative } from "@/platform/native/bridge";
import { Button } from "@/ui/actions/Button";
import { Menu, MenuItem } from "@/ui/overlays/Menu";
import { type ExportFormat, fetchHistoryFile, type HistoryWallet } from "./api";
import { textRule, texts } from "./texts";

/**
 * An error that is not a `BackendError` leaves `code` false and so gets the general failure text.
 */
function failureText(error: Error) {
  const code = error instanceof BackendError && error.code;
  if (code === "UNAUTHORIZED") return texts.signIn;
  return code === "RATE_LIMITED" ? texts.quotaExceeded : texts.exportFailed;
}

export function ExportMenu({ wallet, disabled }: { wallet: HistoryWallet; disabled: boolean }) {
  const t = useText(textRule);
  const exporting = useMutation({
    async mutationFn({ format, before }: { format: ExportFormat; before?: string }) {
      const { file, cut } = await fetchHistoryFile(wallet, format, before);
      const todayInUtc = serverTime().slice(0, 10);
      // The suffix marks a follow-up file by the day it reaches back from, giving names such as
      // `wallet-ai-<today>-before-<day>.csv`. A first export has no `before` and no suffix.
      const part = before ? `-before-${before.slice(0, 10)}` : "";
      downloadFile(file, `wallet-${wallet}-${todayInUtc}${part}.${format}`);
      return cut;
    },
    // `cut.at` becomes the next `before`, so a long history comes out in successive files of the
    // same format, one for each press, until a reply has no cut. The toast stays for 30 seconds to
    // leave time for that press.
    onSuccess(cut, { format }) {
      if (!cut) return void toast.success(t(texts.exportSuccess));
      toast.warning(t(texts.exportCut(cut.after)), {
        duration: 30_000,
        action: { label: t(texts.exportOlder), onClick: () => exporting.mutate({ format, before: cut.at }) },
      });
    },
    onError(error) {
      console.error("[wallet/history] the export failed:", error);
      toast.error(t(failureText(error)));
    },
  });

  function exportAs(format: ExportFormat) {
    if (isNative()) toast.info(t(texts.exportOnWebsite(WEB_APP_ORIGIN)));
    else exporting.mutate({ format });
  }

  return (
    <Menu
      className="min-w-36"
      trigger={
        <Button
          variant="secondary"
          size="sm"
          icon={Download}
          loading={exporting.isPending}
          disabled={disabled}
        >
          {/* A narrow phone needs the room for the title. */}
          <span className="max-[24rem]:sr-only">{t(texts.export)}</span>
        </Button>
      }
    >
      <MenuItem icon={FileText} onSelect={() => exportAs("csv")}>
        CSV
      </MenuItem>
      <MenuItem icon={FileSpreadsheet} onSelect={() => exportAs("xlsx")}>
        XLSX
      </MenuItem>
    </Menu>
  );
}
