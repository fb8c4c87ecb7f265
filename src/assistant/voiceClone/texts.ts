/*
 * The recording page's wording in English and Chinese, with the messages for microphone failures
 * and refused samples. Messages are kept as pairs, and the choice of language is left to whoever
 * shows them. The script to read aloud comes from a catalogue in the Supabase functions' shared
 * folder.
 */
import { VOICE_SCRIPT_EN, VOICE_SCRIPT_ZH } from "../../../supabase/functions/_shared/catalogues/voiceScript";

/**
 * VoiceClone uses the recorder's phase as a key here, so `idle` and `done` must keep the names of
 * the phases, and a new phase needs an entry of its own.
 */
export const texts = {
  title: { en: "Record Your Voice", zh: "录制你的声音" },
  instruction: {
    en: "For the next 30 seconds, read the text below in your natural speaking voice. The more natural, the better.",
    zh: "接下来 30 秒，请用平常说话的声调朗读下面这段文字。越自然，AI 学得越像你。",
  },
  script: { en: VOICE_SCRIPT_EN, zh: VOICE_SCRIPT_ZH },
  idle: { en: "Tap to start (20-30s recommended)", zh: "点击开始录音（建议 20-30 秒）" },
  recording: { en: "Recording…", zh: "正在录音…" },
  done: { en: "Recording complete", zh: "录音完成" },
  uploading: { en: "Uploading…", zh: "上传中…" },
  cloning: { en: "Cloning your voice…", zh: "正在克隆你的声音…" },
  preview: { en: "Preview", zh: "试听" },
  reRecord: { en: "Re-record", zh: "重录" },
  confirm: { en: "Confirm & Upload", zh: "确认上传" },
  blocked: {
    en: "Microphone blocked. Please enable it from the icon in your browser address bar.",
    zh: "无法访问麦克风。请在浏览器地址栏左侧的图标中开启权限。",
  },
  unsupported: { en: "Microphone not supported", zh: "当前浏览器不支持麦克风录音" },
  // The caller passes the same minimum that it tests against, so message and test agree: 20 gives
  // "Recording must be at least 20 seconds".
  tooShort: (seconds: number) => ({
    en: `Recording must be at least ${seconds} seconds`,
    zh: `录音至少需要 ${seconds} 秒`,
  }),
  signInFirst: { en: "Please sign in first", zh: "请先登录" },
  uploadFailed: { en: "Upload failed, please retry", zh: "上传失败，请重试" },
  cloned: { en: "Voice cloned successfully!", zh: "声音克隆成功！" },

  deleteVoice: { en: "Delete my cloned voice", zh: "删除我的克隆声音" },
  askToDelete: { en: "Delete your cloned voice?", zh: "要删除你的克隆声音吗？" },
  afterDeletion: {
    en: "From now on, My AI and your calls speak in a standard voice. You can record yours again at any time.",
    zh: "此后 My AI 和通话翻译会改用标准声音。你随时可以重新录制。",
  },
  delete: { en: "Delete", zh: "删除" },
  deleted: { en: "Your cloned voice is deleted", zh: "克隆声音已删除" },
  notDeleted: { en: "Your cloned voice was not deleted", zh: "克隆声音未能删除" },
};

export function micFailureText(error: unknown) {
  switch (error instanceof Error ? error.name : "") {
    // Browsers tell these failures apart by the error's name. Where two names share a message, the
    // second is the one older browsers used.
    case "NotAllowedError":
    case "PermissionDeniedError":
      return {
        en: "Permission denied. Tap 🔒 in address bar → Microphone → Allow",
        zh: "权限被拒绝。请点击地址栏左侧的 🔒 → Microphone → Allow",
      };
    case "NotFoundError":
    case "DevicesNotFoundError":
      return { en: "No microphone device found", zh: "未检测到麦克风设备" };
    case "NotReadableError":
    case "TrackStartError":
      return { en: "Microphone in use by another app", zh: "麦克风被其他应用占用" };
    case "SecurityError":
      return { en: "Security error: ensure HTTPS", zh: "安全限制：请确保使用 HTTPS" };
    default:
      return { en: "The microphone could not be started", zh: "麦克风启动失败" };
  }
}

/**
 * Keyed by the error code of the upload. VoiceClone takes a code found here as final for that
 * recording and shows the message without inviting a retry, so a passing failure does not belong
 * in this table.
 */
export const sampleRefusals = {
  script_not_heard: {
    en: "The text above was not heard in the recording. Read it aloud in your own voice.",
    zh: "录音里没有听到上面的文字，请用你自己的声音朗读一遍。",
  },
  sample_too_large: { en: "The recording is larger than 10 MB.", zh: "录音超过 10 MB" },
  sample_not_audio: { en: "The recording must be WebM or MP4 audio.", zh: "录音须为 WebM 或 MP4 格式" },
};
