import { Component, type ReactNode } from "react";
import { pickText } from "@/core/language/text";
import { toast } from "@/ui/overlays/lazyToast";

const texts = {
  failed: {
    en: "You can't receive calls right now. Check your connection, then reload.",
    zh: "暂时收不到来电，请检查网络后重新加载。",
  },
  reload: { en: "Reload", zh: "重新加载" },
};

/** A ring whose code could not be fetched must not take the page away with it. */
export class RingBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch() {
    toast.error(pickText(texts.failed, "anyZh"), {
      duration: Number.POSITIVE_INFINITY,
      action: { label: pickText(texts.reload, "anyZh"), onClick: () => location.reload() },
    });
  }

  override render() {
    return !this.state.failed && this.props.children;
  }
}
