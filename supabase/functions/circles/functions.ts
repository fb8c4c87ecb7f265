import { toggleBlock } from "./blocks.ts";
import { revokeNomination } from "./nominations.ts";

export const circleFunctions = [revokeNomination, toggleBlock];
