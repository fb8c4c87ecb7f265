/**
 * Lets the app live on in a page that the browser translates. That puts elements of its own in the place of texts, which
 * React looks for when something beside them comes or goes: it would fail, and take the whole page along.
 */
export function surviveTranslation() {
  const { insertBefore, removeChild } = Node.prototype;

  Node.prototype.insertBefore = function <T extends Node>(this: Node, node: T, next: Node | null) {
    return insertBefore.call(this, node, next?.parentNode === this ? next : null) as T;
  };

  Node.prototype.removeChild = function <T extends Node>(this: Node, child: T) {
    return child.parentNode === this ? (removeChild.call(this, child) as T) : child;
  };
}
