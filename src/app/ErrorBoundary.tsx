import { RotateCw, TriangleAlert } from "lucide-react";
import { Component, type ReactNode, useEffect, useState } from "react";
import { pickText } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { StateMessage } from "@/ui/frame/StateMessage";

const texts = {
  title: { en: "This page couldn't be shown", zh: "页面无法显示" },
  advice: { en: "Check your connection, then reload to try again.", zh: "请检查网络连接，然后重新加载。" },
  offline: {
    en: "You're offline. It will open when you're connected again.",
    zh: "网络已断开。恢复连接后会自动打开。",
  },
  reload: { en: "Reload", zh: "重新加载" },
};

interface Props {
  /** A new value gives the children another try. */
  resetKey?: string;
  /** Called when the connection is back. */
  retry?: () => void;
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
    const { resetKey, retry, children } = this.props;
    return this.state.failed ? <Failure key={resetKey} retry={retry} /> : children;
  }
}

function Failure({ retry }: Pick<Props, "retry">) {
  const [waits] = useState(retry !== undefined && !navigator.onLine);

  useEffect(() => {
    if (!retry) return;
    window.addEventListener("online", retry);
    return () => window.removeEventListener("online", retry);
  }, [retry]);

  return (
    <StateMessage
      role="alert"
      className="h-full"
      icon={TriangleAlert}
      tone="danger"
      title={pickText(texts.title, "anyZh")}
      description={pickText(waits ? texts.offline : texts.advice, "anyZh")}
      action={
        // Only a reload helps with code that failed to arrive: the browser remembers the failure.
        !waits && (
          <Button icon={RotateCw} onClick={() => location.reload()}>
            {pickText(texts.reload, "anyZh")}
          </Button>
        )
      }
    />
  );
}
