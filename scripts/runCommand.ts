import { StartError } from "../local-backend/StartError.ts";

/** Runs a command's body. What the developer can mend is told in plain words; anything else is a crash. */
export async function runCommand(body: () => Promise<void>) {
  try {
    await body();
  } catch (error) {
    if (!(error instanceof StartError)) throw error;
    console.error(`\n${error.message}\n`);
    process.exitCode = 1;
  }
}
