/**
 * Matches only when the command is the whole text, bar one closing mark.
 */
export const REGENERATE_PATTERN = /^(重新生成|重生成|重做|再来一次|再生成一次|regenerate|redo)\s*[!.！。]?$/i;
