package org.pagemoor.desktop;

import java.io.ByteArrayInputStream;
import java.io.IOException;
import java.nio.ByteBuffer;
import java.nio.ByteOrder;
import java.nio.file.Files;
import java.nio.file.Path;
import javax.sound.sampled.AudioFileFormat;
import javax.sound.sampled.AudioFormat;
import javax.sound.sampled.AudioInputStream;
import javax.sound.sampled.AudioSystem;
import javax.sound.sampled.UnsupportedAudioFileException;

/** A microphone that hears "microphone.wav" over and over; silence without one. */
public final class Recorder {
    private static final AudioFormat FORMAT = new AudioFormat(22050, 16, 1, true, false);

    private static Path output;
    private static byte[] heard;
    private static double startedAt = -1;

    private Recorder() {}

    static void clear() {
        output = null;
        heard = null;
        startedAt = -1;
    }

    /** An empty name forgets the last one. */
    public static void setOutput(String name) {
        output = Desktop.below(Desktop.files(), name);
    }

    public static void start() {
        if (heard == null) heard = listen();
        startedAt = Window.seconds();
    }

    private static byte[] listen() {
        Path source = Desktop.data().resolve("microphone.wav");
        byte[] silence = new byte[2];
        if (!Files.exists(source)) return silence;
        try (AudioInputStream file = AudioSystem.getAudioInputStream(source.toFile());
                AudioInputStream sound = AudioSystem.getAudioInputStream(FORMAT, file)) {
            byte[] samples = sound.readAllBytes();
            return samples.length < 2 ? silence : samples;
        } catch (IOException | UnsupportedAudioFileException | IllegalArgumentException e) {
            System.err.println(source + " cannot be heard: " + e.getMessage());
            return silence;
        }
    }

    private static int samplesSinceStart() {
        return startedAt < 0 ? 0 : (int) ((Window.seconds() - startedAt) * FORMAT.getSampleRate());
    }

    /** The file is whole when this returns. */
    public static void stop() {
        int samples = samplesSinceStart();
        boolean wasRecording = startedAt >= 0;
        startedAt = -1;
        if (!wasRecording || output == null) return;
        byte[] recorded = new byte[samples * 2];
        for (int i = 0; i < recorded.length; i++) recorded[i] = heard[i % (heard.length & ~1)];
        try {
            Files.createDirectories(output.getParent());
            AudioSystem.write(new AudioInputStream(new ByteArrayInputStream(recorded), FORMAT, samples),
                    AudioFileFormat.Type.WAVE, output.toFile());
        } catch (IOException e) {
            System.err.println(output + " cannot be written: " + e);
        }
    }

    public static void play() {
        if (output != null) Sounds.recording.play(output.toString(), false);
    }

    public static void quit() {
        stop();
        Sounds.recording.stop();
    }

    /** The loudest of the last twentieth of a second, from 0 to 100; 0 when nothing is recorded. */
    public static float level() {
        if (startedAt < 0) return 0;
        ByteBuffer samples = ByteBuffer.wrap(heard).order(ByteOrder.LITTLE_ENDIAN);
        int count = heard.length / 2;
        int now = samplesSinceStart();
        int loudest = 0;
        for (int i = Math.max(0, now - 1100); i <= now; i++)
            loudest = Math.max(loudest, Math.abs(samples.getShort(i % count * 2)));
        return loudest / 327.68f;
    }
}
