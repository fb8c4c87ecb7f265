import { ifReachable } from "@/core/shell/LazyScreen";

/**
 * Fetches what a call needs, either way. An open tab must have it before a later release takes it from the server. Only
 * the vendors' libraries can wait, since their files keep their names.
 */
export const fetchCallCode = ifReachable(() =>
  Promise.all([
    import("./incoming/RingListener"),
    import("./incoming/IncomingCallOverlay"),
    import("./incoming/answerCall"),
    import("./signalling/placeCall"),
    import("./screen/CallScreen"),
    import("./dial/confirmLinkedCall"),
    import("./dial/DesktopDialPad"),
    import("./ai/AICallScreen"),
    import("@/core/realtime/client"),
  ]),
);
