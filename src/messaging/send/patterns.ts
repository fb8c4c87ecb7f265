export const EXPRESS_TRIGGER_PATTERN = /我想表达(祝福|感谢|告白|道歉|鼓励自己|回忆)/;

export const REGENERATE_PATTERN = /^(重新生成|重生成|重做|再来一次|再生成一次|regenerate|redo)\s*[!.！。]?$/i;
