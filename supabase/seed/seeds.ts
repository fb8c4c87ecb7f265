import { seedAdmin } from "./admin/admin.ts";
import { seedAnnouncements } from "./admin/announcements.ts";
import { seedOwnConsoles } from "./admin/ownConsoles.ts";
import { seedPlatformConsole } from "./admin/platformConsole.ts";
import { seedArena } from "./arena/arena.ts";
import { seedAssistant } from "./assistant.ts";
import { seedAvatarTemplates } from "./avatarTemplates.ts";
import { seedCircles } from "./circles.ts";
import type { SeedContext } from "./context.ts";
import { seedCore } from "./core.ts";
import { seedLetterloom } from "./letterloom.ts";
import { seedLive } from "./live.ts";
import { seedMall } from "./mall/mall.ts";
import { seedMeetings } from "./meetings.ts";
import { seedChatCards } from "./messaging/chatCards.ts";
import { seedMessaging } from "./messaging/messaging.ts";
import { seedNumbers } from "./numbers.ts";
import { seedPageants } from "./pageants.ts";
import { seedPosts } from "./posts.ts";
import { seedProfile } from "./profile.ts";
import { seedPublishing } from "./publishing.ts";
import { seedSlides } from "./studio/slides.ts";
import { seedVideo } from "./studio/video.ts";
import { seedWallet } from "./wallet.ts";

/**
 * Development data, one line for each feature, in the order in which it is made. Rows that production needs
 * too belong in a migration.
 */
export const seeds: Record<string, (context: SeedContext) => Promise<void>> = {
  core: seedCore,
  admin: seedAdmin,
  announcements: seedAnnouncements,
  avatarTemplates: seedAvatarTemplates,
  messaging: seedMessaging,
  wallet: seedWallet,
  assistant: seedAssistant,
  mall: seedMall,
  posts: seedPosts,
  arena: seedArena,
  publishing: seedPublishing,
  slides: seedSlides,
  platformConsole: seedPlatformConsole,
  video: seedVideo,
  chatCards: seedChatCards,
  circles: seedCircles,
  numbers: seedNumbers,
  letterloom: seedLetterloom,
  ownConsoles: seedOwnConsoles,
  meetings: seedMeetings,
  live: seedLive,
  profile: seedProfile,
  pageants: seedPageants,
};
