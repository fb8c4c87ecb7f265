/*
 * Records a voice sample, lets the user hear it, has it cloned, and offers to delete a voice that
 * exists. A SampleRecorder holds the phase, the seconds and the recording, and the page draws its
 * controls from that observed state. Confirming runs the upload under the `uploading` flag: length
 * and sign-in are checked, the sample is sent, the profile is read again and the recorder is
 * emptied before the page goes back.
 */
import { useMutation } from "@tanstack/react-query";
import { MicOff, Play, RotateCcw, Trash2 } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { useObservable } from "@/core/async/useObservable";
import { useAuth } from "@/core/auth/AuthProvider";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { formatMmSs } from "@/core/format/durations";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Card } from "@/ui/content/Card";
import { Page } from "@/ui/frame/Page";
import { Spinner } from "@/ui/frame/Spinner";
import { useGoBack } from "@/ui/frame/useGoBack";
import { confirm } from "@/ui/overlays/confirm";
import { scrollIntoView } from "../bubble/scrollIntoView";
import { forgetVoice, uploadVoiceSample } from "./api";
import { RecordControl } from "./RecordControl";
import { SampleRecorder, VOICE_SAMPLE_MIN_SECONDS } from "./SampleRecorder";
import { sampleRefusals, texts } from "./texts";

/** A picture that stands for the recording; it is not measured from it. */
const WAVE_HEIGHTS = Array.from({ length: 32 }, (_, bar) => 20 + Math.abs(Math.sin(0.7 * bar)) * 80);

export default function VoiceClone() {
  const t = useText();
  const askToSignIn = useAskToSignIn();
  const goBack = useGoBack();
  const { user, profile, refresh } = useAuth();
  // The initializer function keeps one recorder across renders. Written as a plain argument, `new
  // SampleRecorder()` would build another at each render.
  const [recorder] = useState(() => new SampleRecorder());
  const state = useObservable(recorder.state);
  const [uploading, run] = useExclusive();
  // Tells an upload that ends late whether the page is still on screen. It is a ref because the
  // running `upload` would see a state value only as it was in its own render.
  const isHere = useRef(false);
  // An answered call hides the page, and the sample waits there.
  useEffect(() => {
    // Set here and not as the initial value, since the effect runs again when a hidden page comes
    // back, after its cleanup has set false.
    isHere.current = true;
    return () => {
      isHere.current = false;
      recorder.rest();
    };
  }, [recorder]);

  async function start() {
    const problem = await recorder.startRecording();
    if (problem) toast.error(t(problem));
  }

  // The length is tested before the account, so a short sample costs neither a sign-in prompt nor
  // a request. Each early return comes before the reset, which leaves the recording in place for
  // another press.
  async function upload(recording: Blob) {
    // A sample of exactly the minimum passes.
    if (state.seconds < VOICE_SAMPLE_MIN_SECONDS)
      return toast.error(t(texts.tooShort(VOICE_SAMPLE_MIN_SECONDS)));
    if (!user) return askToSignIn(t(texts.signInFirst));
    const { error } = await uploadVoiceSample(recording);
    if (error) {
      const reason = explainFailure(error, sampleRefusals);
      // The same recording would be turned down again.
      if (Object.hasOwn(sampleRefusals, error.code)) return toast.error(reason);
      // For a code outside the refusals another try may succeed, so the toast invites one and puts
      // the reason beneath it.
      return toast.error(t(texts.uploadFailed), { description: reason });
    }
    // Awaited before the page leaves, so that the next screen finds the profile already read
    // again.
    await refresh();
    toast.success(t(texts.cloned));
    // Runs even when the user has moved on: a sample that was sent must not be waiting for
    // confirmation on their return.
    recorder.reset();
    // Without this test, an upload that ends after the user has left would take them back from
    // some other screen.
    if (isHere.current) goBack();
  }

  // The timer drops the first character of its text, so a time formatted as 00:25 shows as 0:25.
  // The buttons for a finished sample give way to the spinner while it uploads, and return if the
  // upload fails.
  return (
    <Page width="narrow" title={`🎙️ ${t(texts.title)}`}>
      <p className="text-center text-muted text-sm">{t(texts.instruction)}</p>
      <Card variant="accent" className="whitespace-pre-line py-5 text-center font-medium leading-7">
        {t(texts.script)}
      </Card>

      <div className="flex flex-col items-center gap-1">
        <RecordControl
          phase={state.phase}
          seconds={state.seconds}
          onStart={start}
          onStop={() => recorder.stop()}
        />
        <p role="timer" className="text-display tabular-nums">
          {formatMmSs(state.seconds).slice(1)}
        </p>
        <p role="status" className="text-muted text-sm">
          {t(texts[uploading ? "uploading" : state.phase])}
        </p>
      </div>

      {state.phase === "done" && !uploading && (
        <div ref={scrollIntoView} className="grid scroll-mb-4 animate-rise grid-cols-2 gap-2.5">
          <div aria-hidden className="col-span-2 mb-2 flex h-10 items-center justify-center gap-1">
            {WAVE_HEIGHTS.map((height) => (
              <span key={height} className="w-1 rounded-full bg-accent" style={{ height: `${height}%` }} />
            ))}
          </div>
          <Button variant="secondary" icon={Play} onClick={() => recorder.preview()}>
            {t(texts.preview)}
          </Button>
          <Button variant="secondary" icon={RotateCcw} onClick={() => recorder.reset()}>
            {t(texts.reRecord)}
          </Button>
          <Button size="lg" className="col-span-2" onClick={() => run(() => upload(state.recording))}>
            {t(texts.confirm)}
          </Button>
        </div>
      )}
      {uploading && (
        <p className="flex items-center justify-center gap-2 text-muted">
          <Spinner />
          {t(texts.cloning)}
        </p>
      )}
      {state.phase === "idle" && state.denied && (
        <Alert variant="destructive" icon={MicOff}>
          {t(texts.blocked)}
        </Alert>
      )}
      {state.phase === "idle" && profile?.voice_id && <DeleteVoice onDeleted={refresh} />}
    </Page>
  );
}

/** The way back for whoever regrets having a cloned voice. */
function DeleteVoice({ onDeleted }: { onDeleted: () => Promise<void> }) {
  const t = useText();
  const deletion = useMutation({
    mutationFn: forgetVoice,
    // React Query waits for this promise before the mutation counts as settled, so the button
    // keeps loading until the profile has been read again.
    async onSuccess() {
      toast.success(t(texts.deleted));
      await onDeleted();
    },
    onError: (error) => toast.error(t(texts.notDeleted), { description: explainFailure(error) }),
  });

  async function ask() {
    const question = { title: t(texts.askToDelete), description: t(texts.afterDeletion) };
    // A declined question ends here. `mutate` gives nothing to await, and a failure goes to
    // `onError` instead of rejecting in this function.
    if (await confirm({ ...question, confirmLabel: t(texts.delete), danger: true })) deletion.mutate();
  }
  return (
    <Button
      variant="danger-soft"
      icon={Trash2}
      className="self-center"
      loading={deletion.isPending}
      onClick={ask}
    >
      {t(texts.deleteVoice)}
    </Button>
  );
}
