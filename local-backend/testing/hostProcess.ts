// A backend as a process of its own, for `killableHost.ts`. It tells its parent its address.
import { claimDataFolder } from "../dataFolder.ts";
import { startHost } from "../host.ts";
import { defaultSettings } from "../settings.ts";

const [dir, appUrl, ownSettings = "{}"] = process.argv.slice(2);
if (!dir || !appUrl) throw new Error("Give the data folder and the app's address.");

process.on("disconnect", () => process.exit());
// The folder stays its parent's: with this process killed, another test run would take it for abandoned, and clear it away.
const folder = claimDataFolder(dir, process.ppid);
const settings = { ...defaultSettings(), ...JSON.parse(ownSettings) };
const { address } = await startHost({ folder, appUrl, settings, throwaway: true });
process.send?.(address);
