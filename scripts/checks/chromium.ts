import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { delimiter, join } from "node:path";
import { chromium } from "@playwright/test";
import { StartError } from "../../local-backend/StartError.ts";
import { developerSettings } from "../../local-backend/settings.ts";

function onPath(...programs: string[]) {
  const folders = process.env.PATH?.split(delimiter) ?? [];
  return programs.flatMap((program) => folders.map((folder) => join(folder, program))).find(existsSync);
}

/** The browser named in the settings, else one on PATH, else the one that Playwright downloaded. */
export function findChromium(): string | undefined {
  return (
    developerSettings().CHROMIUM_PATH ||
    // The headless shell opens a page in half the time, since it builds no browser window around it.
    onPath("chromium-headless-shell", "chromium", "chromium-browser", "google-chrome") ||
    [chromium.executablePath()].find(existsSync)
  );
}

/** A fake camera and microphone, and no traffic of the browser's own. */
export const chromiumFlags = [
  "--use-fake-device-for-media-stream",
  "--use-fake-ui-for-media-stream",
  "--autoplay-policy=no-user-gesture-required",
  "--allow-loopback-in-peer-connection",
  "--disable-quic",
];

function lacksChineseFonts() {
  if (process.platform !== "linux") return false;
  return !spawnSync("fc-list", [":lang=zh"], { encoding: "utf8" }).stdout;
}

function installSystemPackages(packages: string[]) {
  if (packages.length === 0 || !onPath("apt-get")) return;
  console.log(`Installing ${packages.join(", ")}…`);
  const aptGet = `${process.getuid?.() === 0 ? "" : "sudo -n "}env DEBIAN_FRONTEND=noninteractive apt-get -qq`;
  const command = `${aptGet} update; ${aptGet} install -y --no-install-recommends ${packages.join(" ")}`;
  spawnSync(command, { shell: true, stdio: ["ignore", "ignore", "inherit"] });
}

export function ensureChromium() {
  installSystemPackages([
    ...(findChromium() ? [] : ["chromium-headless-shell"]),
    ...(lacksChineseFonts() ? ["fontconfig", "fonts-noto-cjk", "fonts-noto-color-emoji"] : []),
  ]);
  if (!findChromium()) spawnSync("playwright install chromium", { shell: true, stdio: "inherit" });
  if (!findChromium()) throw new StartError("No Chromium could be installed. Name one in CHROMIUM_PATH.");
}
