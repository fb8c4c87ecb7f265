import { FolderOpen } from "lucide-react";
import { useText } from "@/core/language/useText";
import { openExternalLink } from "@/platform/openExternalLink";
import { Button } from "@/ui/actions/Button";
import type { ProductSummary } from "../catalog/api";
import { Cover } from "../catalog/Cover";
import type { Product } from "./api";
import { texts } from "./texts";

const FILMS = ["video", "micro_film"];

export const WholeCover = ({ product }: { product: ProductSummary }) => (
  <Cover
    url={product.cover_url}
    kind={product.digital_subtype}
    whole
    className="mx-auto w-full rounded-card border short:@max-xl:max-w-72"
  />
);

/** The work for whoever has bought it: a film plays in the place of its picture. */
export function BoughtWork({ product, url }: { product: Product; url: string }) {
  const { title, digital_subtype: kind } = product;
  if (FILMS.includes(kind ?? "")) {
    return (
      // biome-ignore lint/a11y/useMediaCaption: its maker gave it none
      <video
        controls
        playsInline
        preload="metadata"
        src={url}
        aria-label={title}
        className="mx-auto max-h-[60dvh] w-full rounded-card border bg-black"
      />
    );
  }
  return (
    <div className="flex flex-col gap-3">
      <WholeCover product={product} />
      {kind === "audio" && (
        // biome-ignore lint/a11y/useMediaCaption: its maker gave it none
        <audio controls preload="metadata" src={url} aria-label={title} className="w-full" />
      )}
    </div>
  );
}

/** Every kind of work can be opened by itself, from where the browser also saves it. */
export function OpenWorkButton({ url }: { url: string }) {
  const t = useText();
  return (
    <Button
      size="lg"
      icon={FolderOpen}
      onClick={() => openExternalLink(url)}
      className="@xl:min-w-72 @xl:self-end"
    >
      {t(texts.open)}
    </Button>
  );
}
