import type { CapacitorConfig } from "@capacitor/cli";

export default {
  appId: "chat.zumi.app",
  appName: "Zumi Chat",
  webDir: "dist",
  backgroundColor: "#0A0A0F",
  plugins: {
    // The start-up hides the splash screen itself, once there is something to see.
    SplashScreen: { launchAutoHide: false, backgroundColor: "#0A0A0F" },
  },
} satisfies CapacitorConfig;
