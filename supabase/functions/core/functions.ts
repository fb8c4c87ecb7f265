import { checkNewFiles } from "./checkNewFiles.ts";
import { findPerson } from "./findPerson.ts";
import { removeUnusedFiles } from "./removeUnusedFiles.ts";
import { translate } from "./translate.ts";

export const coreFunctions = [translate, findPerson, checkNewFiles, removeUnusedFiles];
