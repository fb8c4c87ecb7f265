import { PartyPopper } from "lucide-react";
import type { Remedy } from "@/core/deeds/useDeed";
import { formatQuon } from "@/core/format/quon";
import { formatUsd } from "@/core/format/usd";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { untranslated } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { Card, CardButton } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { IconTile } from "@/ui/content/IconTile";
import { Spinner } from "@/ui/frame/Spinner";
import { useQuonPrice } from "@/wallet/balance/useQuonPrice";
import { texts as holdingTexts } from "../holdings/texts";
import { GRADE_COLORS, gradeOf, tierLabel } from "../listings/grades";
import { Headline, NumberHeadline, TotalLine } from "../listings/NumberParts";
import { discountPercent, feePercent } from "../listings/rules";
import type { PayMethod, PurchaseListing, PurchaseQuote } from "./api";
import { PATTERN_TAG_LABELS, texts } from "./texts";
import type { Purchase } from "./usePurchase";

const ALL_METHODS: PayMethod[] = ["USD", "Quon"];

export const badgeOf = ({ premium_level, tier_level }: PurchaseListing) =>
  premium_level || (tier_level ? tierLabel(tier_level) : "C");

function QuoteFailure({ t, quoteError, quoteAgain }: Purchase) {
  if (!quoteError) return null;
  const retry = (
    <Button size="sm" variant="secondary" onClick={quoteAgain}>
      {t(texts.retry)}
    </Button>
  );
  return (
    <Alert variant="destructive" action={retry}>
      {quoteError}
    </Alert>
  );
}

export function DetailsStep(purchase: Purchase) {
  const { t, listing, quote, price } = purchase;
  const total = quote?.buyer_total_usd ?? price;
  const fee = quote ? feePercent(quote.fee_pct) : "—";
  const discount = quote ? discountPercent(quote.quon_marketplace_discount) : "—";
  return (
    <>
      <Card variant="accent" className="flex flex-col items-center gap-2.5 py-6">
        <Badge className={GRADE_COLORS[gradeOf(listing.premium_level)]}>{badgeOf(listing)}</Badge>
        <NumberHeadline number={listing.zumi_number} />
        <div className="flex flex-wrap justify-center gap-1.5 empty:hidden">
          {listing.pattern_tags?.map((tag) => (
            <Badge key={tag} variant="accent">
              {t(PATTERN_TAG_LABELS[tag] ?? untranslated(tag))}
            </Badge>
          ))}
        </div>
      </Card>
      <Card variant="inset" className="flex flex-col gap-1 text-center">
        <p className="text-muted text-sm">{t(texts.total)}</p>
        <Headline>{price > 0 ? formatUsd(total) : t(texts.pricePending)}</Headline>
        {quote && quote.fee_amount_usd > 0 && (
          <p className="text-sm tabular-nums">
            {t(texts.parts(formatUsd(price), formatUsd(quote.fee_amount_usd)))}
          </p>
        )}
        <p className="text-muted text-xs">{t(texts.finePrint(fee, discount))}</p>
        <p className="text-muted text-xs">{t(holdingTexts.yearlyFee)}</p>
      </Card>
      {price > 0 && <QuoteFailure {...purchase} />}
      <Button size="lg" disabled={price <= 0 || !quote} loading={purchase.starting} onClick={purchase.start}>
        {t(price > 0 ? texts.buyNow(formatUsd(total)) : texts.pricePending)}
      </Button>
    </>
  );
}

export function ConfirmStep({ error, remedy, ...purchase }: Purchase & { error?: string; remedy?: Remedy }) {
  const { t, listing, quote, price, method, total } = purchase;
  const totalText = method === "USD" ? formatUsd(total ?? price) : `${formatQuon(total ?? 0, "total")} Quon`;
  const methods = quote?.payment_options.map((option) => option.method) ?? ALL_METHODS;
  return (
    <>
      <Card variant="inset">
        <DetailList>
          <Detail label={t(texts.number)}>{formatZumiNumber(listing.zumi_number)}</Detail>
          <Detail label={t(texts.price)}>{formatUsd(price)}</Detail>
          <Detail label={t(texts.fee(quote ? feePercent(quote.fee_pct) : "—"))}>
            {formatUsd(quote?.fee_amount_usd ?? 0)}
          </Detail>
          {quote && method === "Quon" && <InQuon t={t} quote={quote} />}
          <TotalLine label={t(texts.total)}>{totalText}</TotalLine>
        </DetailList>
      </Card>
      {error && (
        <Alert
          variant="destructive"
          action={
            remedy && (
              <Button size="sm" variant="secondary" onClick={remedy.onClick}>
                {remedy.label}
              </Button>
            )
          }
        >
          {error}
        </Alert>
      )}
      <QuoteFailure {...purchase} />
      <fieldset>
        <legend className="mb-2 font-medium text-sm">{t(texts.method)}</legend>
        <div className="grid auto-cols-fr grid-flow-col gap-2">
          {methods.map((option) => (
            <CardButton
              key={option}
              padding="sm"
              aria-pressed={option === method}
              onClick={() => purchase.payWith(option)}
            >
              <span className="block font-semibold">{option}</span>{" "}
              <span className="block text-muted text-xs">
                {t(
                  option === "Quon" && quote?.quon_marketplace_discount !== 1
                    ? texts.discounted
                    : texts.balance,
                )}
              </span>
            </CardButton>
          ))}
        </div>
      </fieldset>
      {quote?.ios_usd_blocked && <p className="text-muted text-xs">{t(texts.iosNote)}</p>}
      <div className="flex flex-wrap gap-2">
        <Button size="lg" variant="secondary" onClick={() => purchase.goTo({ name: "details" })}>
          {t(texts.back)}
        </Button>
        <Button
          size="lg"
          className="flex-1"
          disabled={!purchase.canPay}
          // Whoever clicks on and on has not agreed to the price that has changed meanwhile.
          onClick={(click) => click.detail < 2 && purchase.pay()}
        >
          {t(texts.confirm(totalText))}
        </Button>
      </div>
    </>
  );
}

/** How the dollars become Quon. */
function InQuon({ t, quote }: Pick<Purchase, "t"> & { quote: PurchaseQuote }) {
  const { base_price_usd, quon_marketplace_discount: factor, quon_per_usd } = quote;
  return (
    <>
      {factor < 1 && (
        <Detail label={t(texts.quonDiscount(discountPercent(factor)))}>
          −{formatUsd(base_price_usd * (1 - factor), "balance")}
        </Detail>
      )}
      <Detail label={t(texts.rate)}>$1 = {formatQuon(quon_per_usd, "price")} Quon</Detail>
    </>
  );
}

export function PayingStep({ t }: Purchase) {
  return (
    <div role="status" className="flex flex-col items-center gap-2 py-16">
      <Spinner size="lg" />
      <p className="mt-2 font-semibold">{t(texts.paying)}</p>
      <p className="text-muted text-sm">{t(texts.doNotClose)}</p>
    </div>
  );
}

export function TopUpStep({ quantity, error, ...purchase }: Purchase & { quantity: number; error?: string }) {
  const { t, topUp } = purchase;
  const { inYuan, isLoading } = useQuonPrice();
  const total = inYuan(quantity);
  return (
    <>
      <p className="text-muted text-sm">{t(texts.topUpWhy)}</p>
      <Card variant="inset">
        <DetailList>
          <Detail label={t(texts.topUpQuantity)}>{quantity} Quon</Detail>
          <Detail label={t(texts.about)}>¥{total} RMB</Detail>
        </DetailList>
      </Card>
      <p className="text-muted text-xs">{t(texts.topUpScope)}</p>
      {error && <Alert variant="destructive">{error}</Alert>}
      <Button
        size="lg"
        loading={topUp.isPending}
        disabled={isLoading}
        onClick={() => topUp.mutate({ qty_quon: quantity, expected_total: total })}
      >
        {t(texts.createOrder(quantity))}
      </Button>
      <Button variant="ghost" onClick={() => purchase.payWith("USD")}>
        {t(texts.payInUsd)}
      </Button>
    </>
  );
}

export function SuccessStep({ t, listing, onDone }: Purchase & { onDone: () => void }) {
  return (
    <>
      <Card variant="accent" className="flex flex-1 flex-col items-center justify-center gap-2 py-12">
        <IconTile icon={PartyPopper} tone="brand" size="lg" className="animate-pop-in" />
        <p className="mt-3 text-muted text-sm">{t(texts.yourNewNumber)}</p>
        <NumberHeadline number={listing.zumi_number} />
        <p className="mt-3 text-center text-sm">{t(texts.notYetFound)}</p>
      </Card>
      <ButtonLink to="/home/me/numbers" variant="secondary" size="lg">
        {t(holdingTexts.title)}
      </ButtonLink>
      <Button size="lg" onClick={onDone}>
        {t(texts.backToMarket)}
      </Button>
    </>
  );
}
