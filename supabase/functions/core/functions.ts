import { checkNewFiles } from "./checkNewFiles.ts";
import { findPerson, inviterName } from "./findPerson.ts";
import { removeUnusedFiles } from "./removeUnusedFiles.ts";
import { translate } from "./translate.ts";

export const coreFunctions = [translate, findPerson, inviterName, checkNewFiles, removeUnusedFiles];
