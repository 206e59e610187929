import { getNativeBridge } from "@/core/shell/nativeBridge";

/** Browsers allow audio only after a user gesture: call it inside the click that opens the camera. */
export const unlockScanAudio = () => {
  scanAudio()?.resume().catch(ignoreRefusal);
};

/** Vibrates and beeps for a code that was read. */
export const playScanBeep = () => {
  getNativeBridge()
    ?.haptic()
    .catch((error: unknown) => console.error("Vibration indisponible", error));
  playTones().catch(ignoreRefusal);
};

const playTones = async () => {
  const audio = scanAudio();
  if (!audio) return;
  if (audio.state === "suspended") await audio.resume();
  const start = audio.currentTime + 0.01;
  playTone(audio, 1900, start, 0.09);
  playTone(audio, 2400, start + 0.11, 0.08);
};

const playTone = (audio: AudioContext, frequency: number, start: number, duration: number) => {
  const end = start + duration;
  const oscillator = audio.createOscillator();
  const volume = audio.createGain();
  oscillator.type = "square";
  oscillator.frequency.value = frequency;
  volume.gain.setValueAtTime(0.0001, start);
  volume.gain.exponentialRampToValueAtTime(0.75, start + 0.006);
  volume.gain.exponentialRampToValueAtTime(0.0001, end);
  oscillator.connect(volume).connect(audio.destination);
  oscillator.start(start);
  oscillator.stop(end + 0.01);
};

/** One for the whole page: browsers allow only a few. */
const scanAudio = () => {
  const Context = globalThis.AudioContext ?? globalThis.webkitAudioContext;
  if (Context && (!audioContext || audioContext.state === "closed")) audioContext = new Context();
  return audioContext;
};
let audioContext: AudioContext | null = null;

declare global {
  var webkitAudioContext: typeof AudioContext | undefined;
}

/** Audio can be blocked; the scan still counts. */
const ignoreRefusal = () => {};
