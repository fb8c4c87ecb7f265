export const TASK_EXIT_PATTERN =
  /^(退出任务|不做了|取消任务|结束任务|exit\s*task|cancel\s*task|nevermind|never\s*mind)\s*[!.！。]?$/i;

export const EXPRESS_TRIGGER_PATTERN = /我想表达(祝福|感谢|告白|道歉|鼓励自己|回忆)/;

export const REGENERATE_PATTERN = /^(重新生成|重生成|重做|再来一次|再生成一次|regenerate|redo)\s*[!.！。]?$/i;

const VIDEO_START_PATTERN =
  /^(开始制作吧?|开始吧?|做吧|做|行了|够了|准备好了?|好了?|可以了?|go|start|let'?s\s*go|let'?s\s*do\s*it|ready)\s*[!.！。]?$/i;

const LEADING_ASSENT = /^(好的?|可以|行|对|嗯|ok|okay|yes|great)\s*[,，!！]\s*/i;

/** "好的，开始吧" asks for the same as "开始吧". */
export const startsVideo = (text: string) =>
  VIDEO_START_PATTERN.test(text.trim().replace(LEADING_ASSENT, ""));
