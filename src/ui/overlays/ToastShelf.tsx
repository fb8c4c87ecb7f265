/**
 * Where a screen lets toasts stand: between what scrolls and the bars under it. The room is taken from the former, so
 * that a toast covers no control and moves no bar under the thumb.
 */
export const ToastShelf = () => <div data-toast-shelf className="shrink-0" />;
