/*
 * Lists the creator's own products, each with its status and a menu to view, edit, pause, relist
 * or delete it. Editing is handed up through `onEdit`, while status changes are made here by
 * `ProductMenu`. Deleting is a status change as well, and asks for confirmation first. After each
 * attempt the mall's data is reloaded, and the rows are drawn from the products passed in, not
 * from a local copy.
 */
import { Ellipsis, Eye, Pause, Pencil, Play, ShoppingBag, Trash2 } from "lucide-react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { Badge } from "@/ui/content/Badge";
import { GrowingList } from "@/ui/content/GrowingList";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { useNavigate } from "@/ui/frame/useNavigate";
import { confirm } from "@/ui/overlays/confirm";
import { Menu, MenuItem, MenuSeparator } from "@/ui/overlays/Menu";
import { Cover } from "../catalog/Cover";
import { type ListedProduct, setProductStatus } from "../listing/api";
import { reloadMall } from "../queries";
import { mallTexts } from "../texts";
import type { CreatorShop } from "./api";
import { productTexts as texts } from "./texts";

/**
 * Taken from what the shop query returns, so a column added to or dropped from that select changes
 * this type as well.
 */
type OwnProduct = CreatorShop["products"][number];
type OnEdit = (product: ListedProduct) => void;

/**
 * Partial, so that the compiler makes the reader deal with a status that has no label.
 */
const STATUS_LABELS: Partial<Record<string, Text>> = {
  active: texts.active,
  paused: texts.paused,
  sold_out: texts.soldOut,
};

export function ListedProducts({ products, onEdit }: { products: OwnProduct[]; onEdit: OnEdit }) {
  const t = useText();
  // Handles the empty list here, so that `GrowingList` gets at least one product.
  if (products.length === 0) return <EmptyState icon={ShoppingBag} title={t(texts.none)} />;

  return (
    <GrowingList items={products} step={20}>
      {(shown) => (
        <ListGroup>
          {shown.map((product) => {
            // Undefined for a status outside the table. The badge then prints the raw value:
            // "paused" gives its translated label, while an unlisted status such as "draft" would
            // appear as the word itself. Only "active" gets the success colour.
            const status = STATUS_LABELS[product.status];
            return (
              <ListRow
                key={product.id}
                truncate
                leading={
                  <Cover
                    url={product.cover_url}
                    kind={product.digital_subtype}
                    className="size-18 rounded-control"
                  />
                }
                title={product.title}
                description={
                  <>
                    {product.price_quon} Quon · {product.product_type}
                    <Badge
                      variant={product.status === "active" ? "success" : "secondary"}
                      className="mt-1 flex"
                    >
                      {status ? t(status) : product.status}
                    </Badge>
                  </>
                }
                trailing={<ProductMenu product={product} onEdit={onEdit} />}
              />
            );
          })}
        </ListGroup>
      )}
    </GrowingList>
  );
}

/**
 * Pause is offered only for an active product and relist only for a paused one. A product with
 * another status, such as sold_out, gets neither, but can still be viewed, edited and deleted.
 */
function ProductMenu({ product, onEdit }: { product: OwnProduct; onEdit: OnEdit }) {
  const t = useText();
  const navigate = useNavigate();

  // The parameter type is the keys of `texts.changedTo`, so a status can't be passed without a
  // success message for it.
  async function changeStatus(status: keyof typeof texts.changedTo) {
    // The failure comes back as a value here and isn't caught as an exception, which is why it is
    // tested before the success message.
    const { error } = await setProductStatus(product.id, status);
    if (error) toast.error(explainFailure(error));
    else toast.success(t(texts.changedTo[status]));
    // Also after a failure: only the reply may have been lost.
    await reloadMall();
  }

  // The title is put into the question, so that the owner sees which product is meant.
  async function askToDelete() {
    const confirmed = await confirm({
      title: t(texts.deleteTitle),
      description: t(texts.deleteBody(product.title)),
      confirmLabel: t(texts.delete),
      cancelLabel: t(mallTexts.cancel),
      danger: true,
    });
    // Goes through the same path as pausing, with the same messages and reload. The shop query
    // leaves out products whose status is "deleted", so the row is gone once that query has been
    // read again.
    if (confirmed) await changeStatus("deleted");
  }

  return (
    <Menu trigger={<IconButton label={t(texts.actionsFor(product.title))} icon={Ellipsis} />}>
      <MenuItem icon={Eye} onSelect={() => navigate(`/home/mall/${product.id}`)}>
        {t(texts.viewPublic)}
      </MenuItem>
      <MenuItem icon={Pencil} onSelect={() => onEdit(product)}>
        {t(texts.edit)}
      </MenuItem>
      {product.status === "active" && (
        <MenuItem icon={Pause} onSelect={() => changeStatus("paused")}>
          {t(texts.unlist)}
        </MenuItem>
      )}
      {product.status === "paused" && (
        <MenuItem icon={Play} onSelect={() => changeStatus("active")}>
          {t(texts.relist)}
        </MenuItem>
      )}
      <MenuSeparator />
      <MenuItem icon={Trash2} danger onSelect={askToDelete}>
        {t(texts.delete)}
      </MenuItem>
    </Menu>
  );
}
