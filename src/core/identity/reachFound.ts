import { failureCode } from "../backend/failureCode";
import { type FoundUser, findByNumber } from "./findByNumber";

const NOT_MET = ["recipient_not_found", "user_not_found"];

/**
 * Does what reaches a user by their id. Whoever was found before one signed in, or more than a day ago, has to be found
 * again for that.
 */
export async function reachFound<T>(found: FoundUser, reach: () => Promise<T>): Promise<T> {
  try {
    return await reach();
  } catch (error) {
    if (!NOT_MET.includes(failureCode(error) ?? "")) throw error;
    await findByNumber(found.zumi_number);
    return reach();
  }
}
