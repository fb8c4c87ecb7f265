insert into public.legal_agreements (agreement_key, version, language, effective_date, enabled, title, key_points, content)
values (
  'quon_purchase_terms', '1.0', 'en', '2025-01-01', true,
  'Quon Token Purchase Agreement',
  array[
    'Quon is platform credit, not money or an investment.',
    'Purchases are final: Quon is not refunded or paid out.',
    'Quon can be used only inside Zumi Chat.'
  ],
  $text$This agreement is between you and the operator of Zumi Chat. It applies to every purchase of Quon.

## 1. What Quon is
Quon is **platform credit** for services and goods inside Zumi Chat. It is not legal tender, a deposit, a security or a crypto asset, and it earns no interest.

## 2. Buying Quon
- The price of one Quon and your total are shown before you pay.
- You pay on the payment provider's page. We never see or keep your card number.
- Quon is credited once the provider confirms your payment, usually within seconds.
- Your bank may add conversion fees. A price in another currency is only an estimate.

## 3. Limits
- Each purchase has a smallest and a largest quantity, and each account has a cap.
- Daily and monthly limits apply. They are higher once your identity is verified.

## 4. No refunds or withdrawals
**A completed purchase is final.** Quon is not refunded, withdrawn or exchanged for cash, except where the law that applies to you says otherwise.

Quon that you buy above your account's cap, for one number, is held for that number alone. If you have not bought the number after a day, or it is no longer for sale, your card is refunded.

## 5. Using Quon
- You may use Quon only through the features of Zumi Chat. Selling or trading it elsewhere is not allowed.
- A transfer cannot be taken back. A red packet that is not opened within 24 hours returns to you.
- My AI spends only from the AI wallet, and only within the limits that you grant it.

## 6. Keeping your account safe
Keep your sign-in details to yourself, and pay only with a card that you are entitled to use. We may freeze a wallet while we look into suspected fraud, a chargeback or a breach of the law.

## 7. Changes
When this agreement changes, we ask you to accept the new version before your next purchase.

## 8. Questions
If a payment was not credited, contact support from the app and give the time and amount of the payment.$text$
), (
  'quon_purchase_terms', '1.0', 'zh', '2025-01-01', true,
  'Quon Token 购买服务协议',
  array[
    'Quon 是平台积分，不是货币或投资产品。',
    '购买完成后不可退款、不可提现。',
    'Quon 仅限在 Zumi Chat 内使用。'
  ],
  $text$本协议由您与 Zumi Chat 的运营方订立，适用于您每一次购买 Quon。

## 一、Quon 的性质
Quon 是用于 Zumi Chat 内服务与商品的**平台积分**。它不是法定货币、存款、证券或加密资产，也不产生利息。

## 二、购买 Quon
- Quon 的单价与应付总额会在付款前展示。
- 付款在支付服务商的页面完成，我们不会获取或保存您的卡号。
- 支付服务商确认收款后，Quon 即会到账，通常只需几秒。
- 发卡银行可能收取货币转换费，以其他币种显示的价格仅供参考。

## 三、限额
- 每次购买设有最小与最大数量，每个账户设有余额上限。
- 购买设有每日与每月限额，完成身份认证后限额将提高。

## 四、不可退款与提现
**购买一经完成即为最终交易。**除适用法律另有规定外，Quon 不可退款、提现或兑换为现金。

为购买某一号码而超出账户上限充值的 Quon，仅可用于购买该号码。若一天内未购得该号码，或该号码已不再出售，款项将退回您的银行卡。

## 五、使用 Quon
- Quon 仅可通过 Zumi Chat 提供的功能使用，不得在其他场所出售或交易。
- 转账完成后不可撤回；24 小时内未被领取的红包将退回给您。
- My AI 仅可使用 AI 钱包内的资金，且不会超出您授予的额度。

## 六、账户安全
请妥善保管登录信息，并仅使用您有权使用的银行卡付款。在调查涉嫌欺诈、拒付或违法行为期间，我们可能冻结相关钱包。

## 七、协议变更
本协议更新后，您需要在下一次购买前同意新版本。

## 八、联系我们
如付款后未到账，请在应用内联系客服，并提供付款时间与金额。$text$
);
