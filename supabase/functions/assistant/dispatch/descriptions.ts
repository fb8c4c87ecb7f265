import type { Description } from "./description.ts";
import { administration } from "./rules/admin.ts";
import { assetActions } from "./rules/assets.ts";
import { balance } from "./rules/balance.ts";
import { creations } from "./rules/creation.ts";
import { documents } from "./rules/documents.ts";
import { feelings } from "./rules/feelings.ts";
import { introduction } from "./rules/introduction.ts";
import { numberMarket } from "./rules/numberMarket.ts";
import { accountPages } from "./rules/pages/account.ts";
import { placePages } from "./rules/pages/places.ts";
import { talkingPages } from "./rules/pages/talking.ts";
import { walletPages } from "./rules/pages/wallet.ts";
import { settings } from "./rules/settings.ts";
import { vipQuestions } from "./rules/vip.ts";

/** Everything that My AI can be asked for. Of two that explain a text equally well, the first wins. */
export const DESCRIPTIONS: Description[] = [
  ...creations,
  ...settings,
  balance,
  ...vipQuestions,
  ...administration,
  ...documents,
  introduction,
  ...assetActions,
  ...talkingPages,
  ...walletPages,
  ...accountPages,
  ...placePages,
  ...numberMarket,
  feelings,
];
