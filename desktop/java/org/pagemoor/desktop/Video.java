package org.pagemoor.desktop;

import java.io.IOException;
import java.io.RandomAccessFile;
import java.nio.file.Files;
import java.nio.file.Path;
import org.pagemoor.lib.PMVideoView;

/** A player without pictures: it keeps the time of a video, and tells when it has ended. */
public final class Video {
    private static Path next;
    private static boolean loaded;
    private static boolean playing;
    private static float duration;
    /** The position in seconds, at a time. */
    private static double position;
    private static double since;
    private static long view;

    private Video() {}

    static void clear() {
        next = null;
        view = 0;
        stop();
    }

    public static void setFile(String name) {
        next = Desktop.findMedia(name);
    }

    public static void load(float milliseconds, boolean hold) {
        stop();
        if (next == null) return;
        loaded = true;
        duration = seconds(next);
        seek(milliseconds, hold);
    }

    /** Its view hears of the end, by its number. */
    public static void setView(long number) {
        view = number;
    }

    public static void seek(float milliseconds, boolean hold) {
        position = milliseconds / 1000;
        since = Window.seconds();
        playing = loaded && !hold;
    }

    public static void hold(boolean hold) {
        seek(position() * 1000, hold);
    }

    public static void stop() {
        loaded = false;
        playing = false;
        duration = 0;
        position = 0;
    }

    public static boolean isPlaying() {
        return playing;
    }

    public static boolean isPaused() {
        return loaded && !playing;
    }

    public static float duration() {
        return duration;
    }

    public static float position() {
        double now = playing ? position + Window.seconds() - since : position;
        return (float) Math.min(now, duration);
    }

    /** Once a frame. */
    static void step() {
        if (!playing || position() < duration) return;
        hold(true);
        long ended = view;
        Desktop.post(() -> PMVideoView.nativeDidFinishPlayback(ended));
    }

    /** As the head of the file says, or the text of a file of its name and ".seconds"; 0 when it is unknown. */
    private static float seconds(Path file) {
        Path told = file.resolveSibling(file.getFileName() + ".seconds");
        try (RandomAccessFile video = new RandomAccessFile(file.toFile(), "r")) {
            return Files.exists(told) ? Float.parseFloat(Files.readString(told).strip()) : readHead(video);
        } catch (IOException | NumberFormatException e) {
            return 0;
        }
    }

    /** An MP4 file is boxes in boxes: a length, a name of four letters, then the rest. */
    private static float readHead(RandomAccessFile video) throws IOException {
        for (long at = 0; at + 8 <= video.length();) {
            video.seek(at);
            long length = Integer.toUnsignedLong(video.readInt());
            int name = video.readInt();
            if (name == 0x6D6F6F76) { // "moov": look inside
                at += 8;
                continue;
            }
            if (name == 0x6D766864) { // "mvhd"
                boolean wide = video.readInt() >>> 24 == 1;
                video.skipBytes(wide ? 16 : 8);
                float unitsPerSecond = Integer.toUnsignedLong(video.readInt());
                long units = wide ? video.readLong() : Integer.toUnsignedLong(video.readInt());
                return unitsPerSecond > 0 ? units / unitsPerSecond : 0;
            }
            if (length == 1) length = video.readLong();
            if (length < 8) return 0;
            at += length;
        }
        return 0;
    }
}
