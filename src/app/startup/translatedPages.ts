/** The element with the translation, by the text that it replaced. */
const standIns = new WeakMap<Node, ChildNode>();
/** A translation may stand for several texts. */
const replaced = new WeakMap<ChildNode, Node[]>();
/** What the app itself took off the page, and no translation replaced. */
const removed = new WeakSet<Node>();

/** Browsers wrap a translation in the one element that nothing else uses any more. */
const isTranslation = (node: Node | null | undefined): node is HTMLElement => node?.nodeName === "FONT";

function noteReplaced(text: Node, { addedNodes, previousSibling, nextSibling }: MutationRecord) {
  const beside = [addedNodes[0], previousSibling, nextSibling].filter(isTranslation);
  const standIn = beside.find((element) => !replaced.has(element)) ?? beside[0];
  if (!standIn) return false;
  standIns.set(text, standIn);
  replaced.set(standIn, [...(replaced.get(standIn) ?? []), text]);
  return true;
}

/** The browser translates it anew. */
function takeBackPlace(text: Node) {
  const standIn = standIns.get(text);
  standIn?.replaceWith(...(replaced.get(standIn) ?? []));
}

/** React goes on writing into a text that a translation has replaced, where nobody sees it: an old price would stay. */
function showWhatChanges() {
  const observer = new MutationObserver((changes) => {
    for (const change of changes) {
      if (change.type === "characterData") takeBackPlace(change.target);
      for (const text of change.removedNodes) {
        if (text.nodeType !== Node.TEXT_NODE || text.isConnected || removed.has(text)) continue;
        if (noteReplaced(text, change)) observer.observe(text, { characterData: true });
      }
    }
  });
  observer.observe(document, { childList: true, subtree: true });
}

/**
 * Lets the app live on in a page that the browser translates. That puts elements of its own in the place of texts, which
 * React looks for when something beside them comes or goes: it would fail, and take the whole page along.
 */
export function surviveTranslation() {
  const { insertBefore, removeChild } = Node.prototype;

  Node.prototype.insertBefore = function <T extends Node>(this: Node, node: T, next: Node | null) {
    if (next && next.parentNode !== this) takeBackPlace(next);
    return insertBefore.call(this, node, next?.parentNode === this ? next : null) as T;
  };

  Node.prototype.removeChild = function <T extends Node>(this: Node, child: T) {
    if (child.parentNode !== this) takeBackPlace(child);
    removed.add(child);
    return child.parentNode === this ? (removeChild.call(this, child) as T) : child;
  };

  showWhatChanges();
}
