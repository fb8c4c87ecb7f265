export const texts = {
  signIn: { en: "Sign in", zh: "登录" },
  signUp: { en: "Sign up", zh: "注册" },
  account: { en: "Sign in or sign up", zh: "登录或注册" },
  openChat: { en: "Chat with My AI", zh: "和 My AI 聊聊" },
};
