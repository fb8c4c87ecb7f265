import { RotateCw, TriangleAlert } from "lucide-react";
import { Component, type ReactNode } from "react";
import { pickText } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { StateMessage } from "@/ui/frame/StateMessage";

const texts = {
  title: { en: "This page couldn't be shown", zh: "页面无法显示" },
  advice: { en: "Check your connection, then reload to try again.", zh: "请检查网络连接，然后重新加载。" },
  reload: { en: "Reload", zh: "重新加载" },
};

interface Props {
  /** A new value gives the children another try. */
  resetKey?: string;
  children: ReactNode;
}

interface State {
  failed: boolean;
  resetKey?: string;
}

/** Covers a crash, or a page whose code could not be fetched. It needs no provider, so it can stand outside all. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = { failed: false, resetKey: this.props.resetKey };

  static getDerivedStateFromError(): Partial<State> {
    return { failed: true };
  }

  static getDerivedStateFromProps({ resetKey }: Props, state: State): State | null {
    return resetKey === state.resetKey ? null : { failed: false, resetKey };
  }

  override render() {
    if (!this.state.failed) return this.props.children;
    return (
      <StateMessage
        role="alert"
        className="h-full"
        icon={TriangleAlert}
        tone="danger"
        title={pickText(texts.title, "anyZh")}
        description={pickText(texts.advice, "anyZh")}
        action={
          // Only a reload helps with code that failed to arrive: the browser remembers the failure.
          <Button icon={RotateCw} onClick={() => location.reload()}>
            {pickText(texts.reload, "anyZh")}
          </Button>
        }
      />
    );
  }
}
