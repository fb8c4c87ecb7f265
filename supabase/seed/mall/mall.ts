/*
 * Opens three demo shops and fills them with products, past orders and followers. Each shop is
 * inserted first, since products and orders refer to its id, and then the products follow from the
 * oldest to the newest. A digital product first gets a stored PNG and an asset row that it can
 * point to as its origin; a physical one goes straight into the product table. Every listed buyer
 * then gets an order that is settled by the database function and moved back in time together with
 * its postings.
 */
import { renderAsync } from "@resvg/resvg-js";
import type { SeedContext } from "../context.ts";
import { demoUsers } from "../core.ts";
import { backdatePostings, daysAgo } from "../wallet.ts";
import { pictures } from "./mallPictures.ts";

const { alice, wei, sofia, kenji } = demoUsers;

/**
 * Each object is inserted as it stands, so its keys must be column names of mall_merchants.
 * Columns that a shop leaves out take the defaults of the table.
 */
const shops = {
  studio: {
    user_id: sofia.id,
    merchant_type: "individual_creator",
    business_name: sofia.name,
    shop_name: "Estudio Sofía",
    shop_bio: "Landscapes that never were, painted with My AI.\nNew prints every Friday.",
    shop_cover_url: pictures.duskBanner,
    shop_avatar_url: pictures.bloom,
  },
  prints: {
    user_id: alice.id,
    merchant_type: "individual_creator",
    business_name: alice.name,
    shop_name: "Alice's Print Room",
    shop_bio: "Posters and wallpapers for people who stay up late.",
  },
  homeware: {
    user_id: kenji.id,
    merchant_type: "enterprise",
    business_name: "Sato Homeware Co.",
    shop_name: "Sato Homeware",
    shop_bio: "Small things for the home, made by hand in Kyoto.",
    enterprise_zumi_number: "00880077001",
    kyc_status: "approved",
  },
};

/**
 * Shop and cover are typed by the keys of the two tables, so a misspelt name fails the type check.
 */
interface Product {
  shop: keyof typeof shops;
  cover: keyof typeof pictures;
  title: string;
  description: string;
  price: number;
  /**
   * Left out, it is stored as 0.
   */
  bonusPoints?: number;
  /**
   * In the order in which they bought: the first one listed has the oldest order.
   */
  buyers?: { id: string }[];
}

/** Newest first. */
const products: Product[] = [
  {
    shop: "studio",
    cover: "dusk",
    title: "Sierra at Dusk",
    description: "The last ten minutes of light over five ridges.\nMade for a wide wall or a lock screen.",
    price: 18,
    buyers: [alice, wei],
  },
  {
    shop: "prints",
    cover: "orbit",
    title: "Quiet Orbit",
    description: "A ringed planet and its one small moon.",
    price: 12,
    buyers: [wei, kenji],
  },
  {
    shop: "homeware",
    cover: "mug",
    title: "Hand-glazed Stoneware Mug",
    description: "350 ml, dipped in a sea-green glaze. No two are alike.",
    price: 32,
    bonusPoints: 50,
    buyers: [alice],
  },
  {
    shop: "studio",
    cover: "mist",
    title: "远山晨雾 · Morning Mist",
    description: "A red sun over green hills, in the manner of an ink painting.",
    price: 24,
  },
  {
    shop: "prints",
    cover: "city",
    title: "Neon Skyline",
    description: "A city that is still awake at three.",
    price: 9.5,
    buyers: [sofia],
  },
  {
    shop: "studio",
    cover: "bloom",
    title: "Paper Dahlia",
    description: "Thirty-six petals, layered like tissue paper.",
    price: 8,
  },
  {
    shop: "prints",
    cover: "tiles",
    title: "Quarter Turns",
    description: "One shape, five colours, sixteen tiles.",
    price: 15,
  },
  {
    shop: "homeware",
    cover: "lamp",
    title: "Washi Table Lamp",
    description: "A paper shade on a turned cedar foot. 28 cm tall.",
    price: 120,
    bonusPoints: 200,
  },
  {
    shop: "studio",
    cover: "tide",
    title: "Night Tide",
    description: "A full moon over slow water.",
    price: 20,
  },
];

type Id = [{ id: string }];

/** What the buyer opens. Browsers show a data address in a page, and never by itself. */
async function storeWork({ admin }: SeedContext, { shop, cover }: Product) {
  // The picture is itself an address that fetch can read, and what comes back is the SVG source
  // that the renderer needs.
  const drawing = await (await fetch(pictures[cover])).text();
  // Drawn 1600 pixels wide, with the height following from the proportions of the picture.
  const png = (await renderAsync(drawing, { fitTo: { mode: "width", value: 1600 } })).asPng();
  const bucket = admin.storage.from("published-media");
  // The path depends on the owner and the cover alone, so a second run writes to the same place.
  // Without upsert that upload would meet an existing file and fail.
  const path = `${shops[shop].user_id}/demo/work-${cover}.png`;
  const { error } = await bucket.upload(path, png, { contentType: "image/png", upsert: true });
  if (error) throw error;
  return bucket.getPublicUrl(path).data.publicUrl;
}

async function addProduct(context: SeedContext, merchantId: string, product: Product) {
  const { sql } = context;
  const { user_id, merchant_type } = shops[product.shop];
  // Shared by the asset and the product, so that both show the same title and cover.
  const shown = { title: product.title, cover_url: pictures[product.cover] };
  // The kind of merchant decides the kind of product: the two creators sell digital works, and the
  // enterprise sells physical goods.
  const product_type = merchant_type === "individual_creator" ? "digital" : "physical";
  // The first product in the list is one day old and the ninth nine days. The lookup goes by
  // identity, so the product must be the very object from the list, not a copy.
  const age = products.indexOf(product) + 1;
  const created_at = daysAgo(age);

  // Stays empty for physical goods, so the spread below adds no columns for them.
  let origin = {};
  if (product_type === "digital") {
    const asset_data = { file_url: await storeWork(context, product) };
    const [work] = await sql<Id>`
      insert into my_ai_generated_assets
        ${sql({ ...shown, user_id, asset_type: "image", asset_data, created_at })} returning id`;
    origin = {
      my_ai_source_id: work.id,
      digital_subtype: "image",
      origin_type: "my_ai_native",
      certified_at: created_at,
    };
  }
  const [{ id }] = await sql<Id>`
    insert into mall_products ${sql({
      ...shown,
      ...origin,
      merchant_id: merchantId,
      product_type,
      description: product.description,
      price_quon: product.price,
      bonus_points: product.bonusPoints ?? 0,
      created_at,
    })} returning id`;

  for (const [serial, buyer] of (product.buyers ?? []).entries()) {
    // Sales fall after the product's creation, 0.3 days apart. For the first product, of age 1,
    // the buyers come out at 0.68 and 0.38 days ago. A fourth buyer there would give 1 - 1.2 -
    // 0.02 = -0.22, a sale in the future.
    const soldAt = daysAgo(age - (serial + 1) * 0.3 - age * 0.02);
    const [order] = await sql<Id>`
      insert into mall_orders (buyer_user_id, merchant_id, total_quon, created_at)
      values (${buyer.id}, ${merchantId}, ${product.price}, ${soldAt}) returning id`;
    await sql`insert into mall_order_items values (${order.id}, ${id}, 1, ${product.price}, ${product.price})`;
    // Settling takes whole rows of both tables, so the order and its item are written before this
    // call.
    await sql`
      select private.settle_mall_order(placed, product) from mall_orders placed, mall_products product
      where placed.id = ${order.id} and product.id = ${id}`;
    // Puts the payment at the backdated moment of the order instead of the time of the seed run.
    await sql`update mall_orders set paid_at = created_at where id = ${order.id}`;
    await backdatePostings(sql, soldAt);
    // Somebody who buys twice from one shop would already be a follower, and the conflict clause
    // lets that pass.
    await sql`
      insert into mall_shop_followers (follower_user_id, shop_merchant_id)
      values (${buyer.id}, ${merchantId}) on conflict do nothing`;
  }
}

export async function seedMall(context: SeedContext) {
  const { sql } = context;
  const shopIds = new Map<string, string>();
  for (const [name, shop] of Object.entries(shops)) {
    const [{ id }] = await sql<Id>`insert into mall_merchants ${sql(shop)} returning id`;
    shopIds.set(name, id);
  }
  // Inserts the oldest first. toReversed makes a new array; reversing in place would also turn
  // round the list that addProduct searches, and the ages with it.
  for (const product of products.toReversed()) {
    const shopId = shopIds.get(product.shop);
    if (shopId) await addProduct(context, shopId, product);
  }
}
