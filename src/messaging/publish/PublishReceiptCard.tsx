/*
 * Shows the chosen targets after the last step and says that nothing has been published yet. The
 * sheet cannot be dismissed, so its footer button is the way on: it ends the flow and goes to the
 * path that this returns. The view buttons only show a toast.
 */
import { Info } from "lucide-react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { useNavigate } from "@/ui/frame/useNavigate";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { finishPublishFlow } from "./publishFlow";
import type { PublishTarget } from "./publishTargets";
import { texts } from "./texts";
import { WatermarkQrPlaceholder } from "./WatermarkQrPlaceholder";

export default function PublishReceiptCard({ receipt }: { receipt: PublishTarget[] }) {
  const t = useText();
  // The flow must be finished in the click and not while rendering, because finishing removes the
  // stored context. If the create page has no tab for its type, the context stays and the path is
  // the plain create page.
  const navigate = useNavigate();

  return (
    <BottomSheet
      open
      dismissible={false}
      onOpenChange={() => {}}
      title={
        <>
          <Info aria-hidden className="align-[-0.2em] text-warning" />
          {t(texts.notPublished)}
        </>
      }
      footer={<Button onClick={() => navigate(finishPublishFlow(receipt))}>{t(texts.goOn)}</Button>}
    >
      <ul className="divide-y">
        {receipt.map(({ id, name }) => (
          <li key={id} className="flex min-h-12 items-center justify-between gap-3">
            {name}
            <Button size="sm" variant="soft" onClick={() => toast(t(texts.linkComingSoon))}>
              {t(texts.view)}
            </Button>
          </li>
        ))}
      </ul>
      <Card variant="inset" padding="sm" className="flex items-center gap-3">
        <WatermarkQrPlaceholder />
        <div>
          <p className="font-semibold">with Zumi</p>
          <p className="text-muted text-xs">{t(texts.watermark)}</p>
        </div>
      </Card>
    </BottomSheet>
  );
}
