/*
 * Renders a button that opens the listing dialog for one work. The dialog's code is loaded on
 * demand, and the button owns the open state that both share.
 */
import { lazy, useState } from "react";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { Button } from "@/ui/actions/Button";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import type { MallListingSource } from "./api";

/**
 * `lazy` expects a default export, while the dialog's module exports by name, hence the mapping.
 */
const ListOnMallDialog = lazy(async () => ({
  default: (await import("./ListOnMallDialog")).ListOnMallDialog,
}));

const LIST_ON_MALL = { en: "List on Mall", zh: "发送到商城" };

interface ListOnMallButtonProps {
  assetType: string;
  coverUrl: string | null;
  title?: string;
  /** Where the work came from. */
  metadata?: MallListingSource["asset_data"];
  label?: string;
  disabled?: boolean;
  className?: string;
}

/** Offers a work for sale. */
export function ListOnMallButton({
  assetType,
  coverUrl,
  title,
  metadata = {},
  label,
  ...button
}: ListOnMallButtonProps) {
  const t = useText();
  const [open, setOpen] = useState(false);
  // Rendering the lazy dialog is what starts its download, so nothing is fetched before the first
  // opening. Should loading fail, `onFail` sets `open` back and the button can be pressed again.
  const wasOpened = useOpeningCount(open) > 0;
  // Carries neither an asset id nor a message id, so `storeWork` inserts a new row for it.
  const source = { asset_type: assetType, cover_url: coverUrl, default_title: title, asset_data: metadata };
  return (
    <>
      <Button size="sm" variant="outline" {...button} onClick={() => setOpen(true)}>
        <span aria-hidden>🛍️</span>
        {label ?? t(LIST_ON_MALL)}
      </Button>
      <OnDemand onFail={() => setOpen(false)}>
        {wasOpened && <ListOnMallDialog open={open} onOpenChange={setOpen} source={source} />}
      </OnDemand>
    </>
  );
}
