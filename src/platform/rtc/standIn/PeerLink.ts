import type { MediaKind } from "../port";
import type { LinkMessage } from "./signals";

export const MEDIA_KINDS = ["audio", "video"] as const;

interface PeerLinkOptions {
  /** Exactly one end of a link makes the offer. */
  offers: boolean;
  send(message: LinkMessage): void;
  ownTrack(kind: MediaKind): MediaStreamTrack | null;
  onLost(): void;
}

/**
 * The connection to one other member. It carries a line of each kind in both directions from the start,
 * so publishing only puts a track on its line, and nothing is ever negotiated twice.
 */
export class PeerLink {
  readonly #connection = new RTCPeerConnection();
  readonly #options: PeerLinkOptions;
  readonly #incoming = { audio: this.#awaitTrack("audio"), video: this.#awaitTrack("video") };
  #steps: Promise<unknown> = Promise.resolve();

  constructor(options: PeerLinkOptions) {
    this.#options = options;
    const connection = this.#connection;
    connection.onicecandidate = ({ candidate }) =>
      candidate &&
      options.send({ type: "candidate", candidate: candidate.candidate, sdpMid: candidate.sdpMid });
    connection.onconnectionstatechange = () => connection.connectionState === "failed" && options.onLost();
    // A closed tab closes this channel at once, long before the connection is found to have failed.
    connection.createDataChannel("alive", { negotiated: true, id: 0 }).onclose = options.onLost;

    if (!options.offers) return;
    for (const kind of MEDIA_KINDS) connection.addTransceiver(kind);
    this.#inTurn(() => this.#describe("offer"));
  }

  receive(message: LinkMessage) {
    this.#inTurn(async () => {
      if (message.type === "candidate") return this.#connection.addIceCandidate(message);
      await this.#connection.setRemoteDescription(message);
      if (message.type === "offer") await this.#describe("answer");
    });
  }

  incomingTrack(kind: MediaKind): Promise<MediaStreamTrack> {
    return this.#incoming[kind];
  }

  sendOwnTracks() {
    this.#inTurn(() => this.#attachTracks());
  }

  close() {
    this.#connection.close();
  }

  #awaitTrack(kind: MediaKind) {
    return new Promise<MediaStreamTrack>((resolve) =>
      this.#connection.addEventListener("track", ({ track }) => track.kind === kind && resolve(track)),
    );
  }

  #inTurn(step: () => Promise<void>) {
    this.#steps = this.#steps.then(step).catch((error) => {
      if (this.#connection.signalingState !== "closed") console.warn("[platform/rtc] a link failed:", error);
    });
  }

  async #attachTracks() {
    for (const line of this.#connection.getTransceivers()) {
      line.direction = "sendrecv";
      await line.sender.replaceTrack(
        this.#options.ownTrack(line.receiver.track.kind === "audio" ? "audio" : "video"),
      );
    }
  }

  async #describe(type: "offer" | "answer") {
    await this.#attachTracks();
    await this.#connection.setLocalDescription();
    this.#options.send({ type, sdp: this.#connection.localDescription?.sdp ?? "" });
  }
}
