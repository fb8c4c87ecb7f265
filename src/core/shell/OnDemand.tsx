import { Component, type ReactNode, Suspense } from "react";
import { toast } from "@/ui/overlays/lazyToast";
import { pickText } from "../language/text";

const missing = {
  en: "This couldn't be opened. Check your connection, then reload the page.",
  zh: "无法打开。请检查网络连接，然后重新加载页面。",
};

interface Props {
  /** Closes what did not open. */
  onFail?: () => void;
  fallback?: ReactNode;
  children: ReactNode;
}

/** Holds what is fetched once it is wanted. Should that fail, the user is told so, and all around it stays. */
export class OnDemand extends Component<Props, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  static getDerivedStateFromProps({ children }: Props) {
    return children ? null : { failed: false };
  }

  override componentDidCatch() {
    toast.error(pickText(missing, "anyZh"));
    this.props.onFail?.();
  }

  override render() {
    const { fallback, children } = this.props;
    return !this.state.failed && <Suspense fallback={fallback}>{children}</Suspense>;
  }
}
