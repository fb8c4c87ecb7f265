/*
 * Leads "/home" and the assistant's avatar, voice and wallet addresses to their pages. The voice
 * recorder is not below "/home", so it is drawn without the shell.
 */
import { firstScreens } from "../firstScreens";
import type { RouteTable } from "../routeEntry";

export const assistantRoutes: RouteTable = {
  // My AI
  "/home": firstScreens["/home"],

  // Its face
  "/home/avatar-editor": () => import("@/assistant/avatarEditor/AvatarEditor"),
  "/home/profile/avatar": () => import("@/assistant/myAIAvatar/MyAIAvatar"),

  // Its voice
  "/voice-clone-record": () => import("@/assistant/voiceClone/VoiceClone"),

  // Its wallet
  "/home/wallet/myai": () => import("@/assistant/aiWallet/WalletMyAIPage"),
};
