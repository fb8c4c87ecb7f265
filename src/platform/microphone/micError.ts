/**
 * Turns whatever a microphone request threw into a bilingual message, plus a flag saying whether
 * the page's policy forbids the microphone. The error's name picks the wording, and the policy is
 * looked up separately, because a user's refusal and a policy's both arrive as "NotAllowedError".
 */
interface PagePolicy {
  allowsFeature?(feature: string): boolean;
}

declare global {
  interface Document {
    permissionsPolicy?: PagePolicy;
    featurePolicy?: PagePolicy;
  }
}

interface MicErrorInfo {
  blockedByPolicy: boolean;
  /** The Chinese and the English wording, joined by " / ". */
  message: string;
}

/** Whether the page, typically as a frame of another one, may not use the microphone at all. */
function isMicBlockedByPolicy(): boolean {
  try {
    // Only an explicit false counts as blocked: without either policy object, or without its
    // method, the chain ends in undefined.
    return (document.permissionsPolicy ?? document.featurePolicy)?.allowsFeature?.("microphone") === false;
  } catch {
    return false;
  }
}

export function describeMicError(error: unknown): MicErrorInfo {
  const blockedByPolicy = isMicBlockedByPolicy();
  // Anything thrown that is no Error gets the empty name and so the general message.
  switch (error instanceof Error ? error.name : "") {
    case "NotAllowedError":
    case "PermissionDeniedError":
      return {
        blockedByPolicy,
        message: blockedByPolicy
          ? "当前预览里无法启用麦克风，请在新窗口打开后重试 / Microphone is blocked in preview"
          : "麦克风权限被拒绝，请在浏览器设置中允许 / Mic permission denied",
      };
    case "NotFoundError":
    case "DevicesNotFoundError":
      return { blockedByPolicy: false, message: "未找到麦克风 / No microphone found" };
    case "NotReadableError":
    case "TrackStartError":
      return { blockedByPolicy: false, message: "麦克风可能被其他应用占用 / Microphone is busy" };
    case "SecurityError":
      return { blockedByPolicy, message: "当前页面无法使用麦克风 / Microphone unavailable on this page" };
    default:
      return { blockedByPolicy, message: "麦克风错误 / Mic error" };
  }
}
