import { QueryClientProvider } from "@tanstack/react-query";
import { BrowserRouter } from "react-router";
import { BiometricAutoLogin } from "@/accounts/biometric/BiometricAutoLogin";
import { PostLoginRedirect } from "@/accounts/login/PostLoginRedirect";
import { SignInHost } from "@/accounts/login/SignInHost";
import { MyAICompanionProvider } from "@/assistant/companion/MyAICompanionProvider";
import { IncomingCallHost } from "@/calls/incoming/IncomingCallHost";
import { AuthProvider } from "@/core/auth/AuthProvider";
import { queryClient } from "@/core/backend/queryClient";
import { LanguageProvider } from "@/core/language/LanguageProvider";
import { NavVisibilityProvider } from "@/core/navigation/NavVisibilityProvider";
import { AfterFirstScreen } from "@/core/shell/AfterFirstScreen";
import { ThemeProvider } from "@/core/theme/ThemeProvider";
import { WaitingMessages } from "@/messaging/send/WaitingMessages";
import { ConfirmHost } from "@/ui/overlays/confirm";
import { Toaster } from "@/ui/overlays/Toaster";
import { PerAccount } from "./PerAccount";
import { AppRoutes } from "./routes/AppRoutes";
import { AICallHost } from "./shell/AICallHost";
import { ShellResizeWatcher } from "./shell/ShellResizeWatcher";

/** Everything imported from here is part of the first load, which has a size budget. */
export function App() {
  return (
    <QueryClientProvider client={queryClient}>
      <AuthProvider>
        <LanguageProvider>
          <NavVisibilityProvider>
            <ThemeProvider>
              {/* An opening dialog hides all from screen readers but the live regions that exist by then. */}
              <div aria-live="off">
                {/* A toast that is raised earlier shows as soon as this does. */}
                <AfterFirstScreen>
                  <Toaster />
                </AfterFirstScreen>
              </div>
              <BrowserRouter>
                <RoutedApp />
                <PerAccount>
                  <ConfirmHost />
                </PerAccount>
              </BrowserRouter>
            </ThemeProvider>
          </NavVisibilityProvider>
        </LanguageProvider>
      </AuthProvider>
    </QueryClientProvider>
  );
}

/** The providers and watchers that read the location. */
function RoutedApp() {
  return (
    <MyAICompanionProvider>
      <ShellResizeWatcher>
        <IncomingCallHost>
          <Pages />
        </IncomingCallHost>
      </ShellResizeWatcher>
    </MyAICompanionProvider>
  );
}

/** What a running call replaces. */
function Pages() {
  return (
    <>
      <PerAccount>
        <AppRoutes />
      </PerAccount>
      <AfterFirstScreen>
        <PostLoginRedirect />
        <BiometricAutoLogin />
        <AICallHost />
        <SignInHost />
        <WaitingMessages />
      </AfterFirstScreen>
    </>
  );
}
