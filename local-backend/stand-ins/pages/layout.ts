import { html } from "hono/html";

/** What the `html` tag gives: every value put into it is escaped. */
export type Markup = ReturnType<typeof html>;

type Tab = { title: string; href: string; current: boolean };

const styles = html`<style>
  :root {
    color-scheme: dark light;
    --page: light-dark(#f6f6f9, #0a0a0f);
    --surface: light-dark(#ffffff, #14141c);
    --line: light-dark(#e2e2ea, #272733);
    --text: light-dark(#17171f, #f2f2f7);
    --muted: light-dark(#62626f, #9d9dad);
    --accent: light-dark(#6d3de0, #a78bfa);
  }
  * { box-sizing: border-box; margin: 0; }
  body {
    max-width: 44rem; margin: auto; padding: 2rem 1rem;
    background: var(--page); color: var(--text); font: 15px/1.5 system-ui, sans-serif;
    overflow-wrap: anywhere;
  }
  h1 { font-size: 1.4rem; }
  h2 { font-size: 1rem; }
  a { color: var(--accent); }
  nav { display: flex; flex-wrap: wrap; gap: 0 1rem; margin: 1rem 0; border-bottom: 1px solid var(--line); }
  nav a { padding: 0.6rem 0; color: var(--muted); font-weight: 600; text-decoration: none; }
  nav a[aria-current="page"] { color: var(--text); box-shadow: 0 2px var(--accent); }
  main, .card { display: grid; gap: 0.75rem; }
  input, select, textarea, button, .button {
    min-height: 44px; padding: 0.6rem 1rem; border: 1px solid var(--line); border-radius: 10px;
    background: var(--surface); color: inherit; font: inherit;
  }
  button, .button {
    border-color: transparent; background: #7c3aed; color: #fff; font-weight: 600;
    text-decoration: none; cursor: pointer;
  }
  /* The app tells a new user to tap the green button in their mail. */
  .green { background: #15803d; }
  .quiet { border-color: var(--line); background: none; color: inherit; }
  .card { padding: 1rem; border: 1px solid var(--line); border-radius: 14px; background: var(--surface); }
  .row { display: flex; flex-wrap: wrap; align-items: center; justify-content: space-between; gap: 0.5rem; }
  .row input { flex: 1; min-width: 0; }
  .muted { color: var(--muted); font-size: 0.875rem; }
  .text { white-space: pre-wrap; }
  .figure { font: 600 1.4rem ui-monospace, monospace; letter-spacing: 0.15em; user-select: all; }
</style>`;

export function layout(title: string, tabs: Tab[], content: Markup) {
  return html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title} · Zumi Chat stand-ins</title>
        <link rel="icon" href="data:," />
        ${styles}
      </head>
      <body>
        <header>
          <h1>Zumi Chat stand-ins</h1>
          <p class="muted">These take the place of outside services. Nothing here leaves this computer.</p>
        </header>
        <nav>
          ${tabs.map((tab) => html`<a href="${tab.href}" aria-current="${tab.current ? "page" : "false"}">${tab.title}</a>`)}
        </nav>
        <main>${content}</main>
      </body>
    </html>`;
}
