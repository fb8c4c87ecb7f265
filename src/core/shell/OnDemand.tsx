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
  /** What failed rests once it is closed. Opened again it is tried, and its failure told, anew. */
  phase: "drawn" | "failed" | "resting";
}

/** A sheet may stay after it was opened, so that it closes softly. */
const isClosed = (children: ReactNode) =>
  !children || (isValidElement<{ open?: boolean }>(children) && children.props.open === false);

/** Holds what is fetched once it is wanted. Should that fail, the user is told so, and all around it stays. */
export class OnDemand extends Component<Props, State> {
  override state: State = { phase: "drawn" };

  static getDerivedStateFromError(): State {
    return { phase: "failed" };
  }

  static getDerivedStateFromProps({ children }: Props, { phase }: State): State | null {
    if (isClosed(children)) return phase === "failed" ? { phase: "resting" } : null;
    return phase === "resting" ? { phase: "drawn" } : null;
  }

  override componentDidCatch() {
    toast.error(pickText(missing, "anyZh"));
    this.props.onFail?.();
  }

  override render() {
    const { fallback, children } = this.props;
    return this.state.phase === "drawn" && <Suspense fallback={fallback}>{children}</Suspense>;
  }
}
