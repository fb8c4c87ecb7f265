import { lazy } from "react";
import { OnDemand } from "@/core/shell/OnDemand";

const QrScanner = lazy(() => import("./QrScanner"));

interface QrScannerSheetProps {
  open: boolean;
  onClose: () => void;
  /** Covers only the nearest positioned container, not the screen. */
  embedded?: boolean;
}

/** The scanner and its decoder are fetched when it first opens. */
export function QrScannerSheet({ open, ...props }: QrScannerSheetProps) {
  return <OnDemand onFail={props.onClose}>{open && <QrScanner {...props} />}</OnDemand>;
}
