import { Component, isValidElement, type ReactNode, Suspense } from "react";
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

interface State {
  failed: boolean;
  /** Whether what failed is closed. It is tried, and its failure told, once it is opened again. */
  rests: boolean;
}

/** A sheet may stay after it was opened, so that it closes softly. */
const isClosed = (children: ReactNode) =>
  !children || (isValidElement<{ open?: boolean }>(children) && children.props.open === false);

/** Holds what is fetched once it is wanted. Should that fail, the user is told so, and all around it stays. */
export class OnDemand extends Component<Props, State> {
  override state = { failed: false, rests: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  static getDerivedStateFromProps({ children }: Props, { failed, rests }: State) {
    return isClosed(children) ? { failed: false, rests: failed || rests } : { rests: false };
  }

  override componentDidCatch() {
    toast.error(pickText(missing, "anyZh"));
    this.props.onFail?.();
  }

  override render() {
    const { fallback, children } = this.props;
    const { failed, rests } = this.state;
    return !failed && !rests && <Suspense fallback={fallback}>{children}</Suspense>;
  }
}
