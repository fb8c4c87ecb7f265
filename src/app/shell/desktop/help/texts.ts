/**
 * Holds the bilingual wording of the context panel and the fallback help for controls without help
 * of their own. The panel reads the first table directly. The hover code picks from the second by
 * kind of control, with `button` as the last resort when no selector matches.
 */
export const textRule = "zhAndTw";

/**
 * Each entry needs both languages, as the translate function is handed the whole pair and not one
 * string.
 */
export const texts = {
  context: { en: "Context", zh: "上下文" },
  close: { en: "Close", zh: "关闭" },
  resize: { en: "Right panel width", zh: "右栏宽度" },
  currentModule: { en: "Current module", zh: "当前模块" },
  recentFiles: { en: "Recent files", zh: "最近文件" },
  none: { en: "(none)", zh: "(暂无)" },
  suggestions: { en: "AI suggestions", zh: "AI 建议" },
  justChat: { en: "Just chat with My AI in the composer below.", zh: "在下方输入框直接和 My AI 对话即可。" },
  openFullChat: { en: "Open full chat", zh: "打开完整对话" },
  buttonHelp: { en: "Button help", zh: "按钮说明" },
  toggleHelp: { en: "Toggle hover help", zh: "开启 / 关闭悬停说明" },
  on: { en: "ON", zh: "开" },
  off: { en: "OFF", zh: "关" },
  helpIsOff: { en: "Hover help is off.", zh: "悬停说明已关闭。" },
  hoverSomething: {
    en: "Hover any button or menu item to see its function and usage here.",
    zh: "将鼠标移到任意按钮或菜单项，这里会显示它的功能和用法。",
  },
};

/** For controls that carry no help of their own. */
export const genericHelp = {
  // Used for anchors that have an href. The caller cuts the origin off addresses within the app,
  // so a link to the wallet page reads "Link: navigate to /home/wallet.", while other origins keep
  // the full address. The plain `link` text below serves links without an href.
  linkTo: (address: string) => ({ en: `Link: navigate to ${address}.`, zh: `链接：点击跳转到 ${address}。` }),
  link: { en: "Link: navigate.", zh: "链接：点击跳转到对应页面。" },
  checkbox: { en: "Checkbox: toggle on/off.", zh: "复选框：点击切换勾选状态。" },
  radio: { en: "Radio: pick one from a group.", zh: "单选按钮：从一组选项中选择一项。" },
  file: { en: "File picker: choose a file to upload.", zh: "文件选择：点击上传本地文件。" },
  submit: { en: "Submit the current form.", zh: "提交按钮：提交当前表单。" },
  input: { en: "Input field: click to focus and type.", zh: "输入框：点击聚焦后键入内容。" },
  textarea: { en: "Textarea: multi-line input.", zh: "多行输入：可输入长文本。" },
  select: { en: "Select: open the dropdown and pick one.", zh: "下拉选择：点击展开并选择一项。" },
  switch: { en: "Switch: toggle on/off.", zh: "开关：点击切换开/关。" },
  tab: { en: "Tab: switch to this tab's content.", zh: "标签页：点击切换到该标签下的内容。" },
  menuitem: { en: "Menu item: click to run the action.", zh: "菜单项：点击执行该操作。" },
  button: {
    en: "Button: click to perform the action indicated by its label or icon.",
    zh: "按钮：点击执行对应操作；具体功能请参考按钮文字或图标。",
  },
};
