// What is read aloud for a voice clone. The lines are shown as they stand.

export const VOICE_SCRIPT_EN = `Hi, this is my voice for Zumi Chat.
I'm recording a sample so my AI can learn
how I sound. After this, my AI will speak
in my own voice. Thanks!`;

export const VOICE_SCRIPT_ZH = `大家好，我是 Zumi Chat 的用户。
我正在录制我的声音样本，用于 AI 克隆。
这段录音将帮助 AI 学习我的声音特征，
让我的 AI 分身说话更像我。
谢谢！`;
