package org.pagemoor.desktop;

import java.nio.file.Path;
import org.pagemoor.lib.PMVideoView;

/** Plays one video at a time. Here is its clock; the launcher's film shows what belongs to that time. */
public final class Video {
    private static String next = "";
    private static boolean loaded;
    private static boolean playing;
    /** The position in seconds, at a time. */
    private static double position;
    private static double since;
    private static long view;
    private static boolean ended;

    private static float gain = 1;
    private static boolean fullScreen;
    private static boolean keepsShape;
    private static float[] place = new float[4];

    private Video() {}

    static void clear() {
        next = "";
        view = 0;
        gain = 1;
        fullScreen = false;
        keepsShape = false;
        stop();
    }

    public static void setFile(String name) {
        next = name;
    }

    public static void load(float milliseconds, boolean hold, boolean inFront) {
        stop();
        Path file = Desktop.findMedia(next);
        open(next, file == null ? "" : file.toString(), inFront, !Desktop.hasWindow());
        loaded = true;
        gain = 1;
        showPlace();
        seek(milliseconds, hold);
    }

    /** Its view hears of the end, by its number. */
    public static void setView(long number) {
        view = number;
    }

    public static void seek(float milliseconds, boolean hold) {
        position = Math.max(0, milliseconds / 1000);
        since = Window.seconds();
        playing = loaded && !hold;
        ended = false;
    }

    /** After the end it begins anew. */
    public static void hold(boolean hold) {
        if (!ended) seek(position() * 1000, hold);
        else if (!hold) seek(0, false);
    }

    public static void stop() {
        close();
        loaded = false;
        playing = false;
        position = 0;
    }

    public static boolean isPlaying() {
        return playing;
    }

    public static boolean isPaused() {
        return loaded && !playing;
    }

    /** 0 while it is unknown. */
    public static float duration() {
        return Math.max(0, seconds());
    }

    public static float position() {
        if (seconds() < 0) return (float) position; // where it is going to begin
        double now = playing ? position + Window.seconds() - since : position;
        return (float) Math.min(now, duration());
    }

    /** Once a frame. */
    static void step() {
        if (!loaded) return;
        // While the file is being opened, nothing is missed.
        if (seconds() < 0) since = Window.seconds();
        follow(position(), playing);
        if (!playing || seconds() < 0 || position() < duration()) return;
        hold(true);
        ended = true;
        long watching = view;
        Desktop.post(() -> PMVideoView.nativeDidFinishPlayback(watching));
    }

    public static float gain() {
        return gain;
    }

    public static void setGain(float value) {
        gain = value;
        showGain(value);
    }

    /** In pixels of the window, y down. */
    public static void setPlace(float x, float y, float width, float height) {
        place = new float[] {x, y, width, height};
        showPlace();
    }

    public static boolean isFullScreen() {
        return fullScreen;
    }

    public static void setFullScreen(boolean on) {
        fullScreen = on;
        showPlace();
    }

    /** The picture keeps its shape, or fills the place that it has. */
    public static void setKeepsShape(boolean keeps) {
        keepsShape = keeps;
    }

    private static void showPlace() {
        if (fullScreen) showPlace(0, 0, 0, 0, true);
        else showPlace(place[0], place[1], place[2], place[3], keepsShape);
    }

    // --- The film of the launcher. Without one nothing happens.

    /** One that cannot be played has no length. */
    private static native void open(String name, String file, boolean inFront, boolean patient);

    private static native void close();

    /** -1 while it is unknown. */
    private static native float seconds();

    private static native void follow(double seconds, boolean playing);

    private static native void showGain(float gain);

    /** In pixels of the window; the whole window for an empty place. */
    private static native void showPlace(float x, float y, float width, float height, boolean keepsShape);
}
