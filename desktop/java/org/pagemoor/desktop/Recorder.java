package org.pagemoor.desktop;

import java.io.ByteArrayInputStream;
import java.io.ByteArrayOutputStream;
import java.io.IOException;
import java.nio.ByteBuffer;
import java.nio.ByteOrder;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import javax.sound.sampled.AudioFileFormat;
import javax.sound.sampled.AudioFormat;
import javax.sound.sampled.AudioInputStream;
import javax.sound.sampled.AudioSystem;
import javax.sound.sampled.UnsupportedAudioFileException;

/**
 * Records sound from the microphone of the computer. If there is no microphone or no window, the sound of the
 * file "microphone.wav" is recorded instead, and repeated if necessary. If this file does not exist, the
 * recording is silent.
 */
public final class Recorder {
    private static final AudioFormat FORMAT = new AudioFormat(22050, 16, 1, true, false);

    private static Path output;
    private static byte[] fileSamples;
    private static double startedAt = -1;
    /**
     * The sound that was recorded from the microphone. It is null if the file "microphone.wav" is used
     * instead.
     */
    private static ByteArrayOutputStream live;
    private static float liveLevel;

    private Recorder() {}

    static void clear() {
        output = null;
        fileSamples = null;
        startedAt = -1;
        live = null;
        closeMicrophone();
    }

    /** Sets the file for the next recording. If the name is empty, the recording is not saved. */
    public static void setOutput(String name) {
        output = Desktop.below(Desktop.files(), name);
    }

    public static void start() {
        Sounds.recording.stop();
        boolean own = Desktop.hasWindow() && openMicrophone((int) FORMAT.getSampleRate());
        live = own ? new ByteArrayOutputStream() : null;
        liveLevel = 0;
        if (!own && fileSamples == null) fileSamples = readSoundFile();
        startedAt = Window.seconds();
    }

    /** Adds the sound that was recorded since the last call. Adds nothing if the microphone was unplugged. */
    private static void readMicrophone() {
        byte[] latest = hear();
        live.writeBytes(latest);
        if (latest.length > 0) liveLevel = loudest(latest, 0, latest.length / 2);
    }

    private static byte[] readSoundFile() {
        Path source = Desktop.data().resolve("microphone.wav");
        byte[] silence = new byte[2];
        if (!Files.exists(source)) return silence;
        try (AudioInputStream file = AudioSystem.getAudioInputStream(source.toFile());
                AudioInputStream sound = AudioSystem.getAudioInputStream(FORMAT, file)) {
            byte[] samples = sound.readAllBytes();
            return samples.length < 2 ? silence : samples;
        } catch (IOException | UnsupportedAudioFileException | IllegalArgumentException e) {
            System.err.println(source + " cannot be used as the sound of the microphone: " + e.getMessage());
            return silence;
        }
    }

    private static int samplesSinceStart() {
        return startedAt < 0 ? 0 : (int) ((Window.seconds() - startedAt) * FORMAT.getSampleRate());
    }

    /** Ends the recording. The file is complete when this method returns. */
    public static void stop() {
        if (startedAt < 0) return;
        byte[] recorded = live != null ? finishMicrophoneRecording() : createFileRecording();
        startedAt = -1;
        // If the reader has pressed the button only for a moment, nothing was recorded, and the old file is
        // kept.
        if (output == null || recorded.length == 0) return;
        Path part = Path.of(output + ".part");
        try {
            Files.createDirectories(output.getParent());
            AudioSystem.write(new AudioInputStream(new ByteArrayInputStream(recorded), FORMAT, recorded.length / 2),
                    AudioFileFormat.Type.WAVE, part.toFile());
            Files.move(part, output, StandardCopyOption.REPLACE_EXISTING);
        } catch (IOException e) {
            Desktop.reportWriteError(output, e);
        }
    }

    private static byte[] finishMicrophoneRecording() {
        readMicrophone();
        closeMicrophone();
        return live.toByteArray();
    }

    private static byte[] createFileRecording() {
        byte[] recorded = new byte[samplesSinceStart() * 2];
        for (int i = 0; i < recorded.length; i++) recorded[i] = fileSamples[i % (fileSamples.length & ~1)];
        return recorded;
    }

    public static void play() {
        if (output != null) Sounds.recording.play(output.toString(), false);
    }

    public static void quit() {
        stop();
        Sounds.recording.stop();
    }

    /** Returns the current volume from 0 to 100. It is 0 if nothing is being recorded. */
    public static float level() {
        if (startedAt < 0) return 0;
        if (live == null) return loudest(fileSamples, Math.max(0, samplesSinceStart() - 1100), samplesSinceStart() + 1);
        readMicrophone();
        return liveLevel;
    }

    /**
     * Returns the highest volume in a range of samples, from 0 to 100. If the range is longer than the sound,
     * the sound is repeated.
     */
    private static float loudest(byte[] sound, int from, int to) {
        ByteBuffer samples = ByteBuffer.wrap(sound).order(ByteOrder.LITTLE_ENDIAN);
        int loudest = 0;
        for (int i = from; i < to; i++)
            loudest = Math.max(loudest, Math.abs(samples.getShort(i % (sound.length / 2) * 2)));
        return loudest / 327.68f;
    }

    // --- The microphone of the computer, implemented by the desktop program. It records one channel of
    // 16-bit samples.

    /** Returns false if no microphone can be opened. */
    private static native boolean openMicrophone(int samplesPerSecond);

    /** Returns the samples that were recorded since the last call. */
    private static native byte[] hear();

    private static native void closeMicrophone();
}
