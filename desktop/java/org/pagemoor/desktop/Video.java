package org.pagemoor.desktop;

import java.nio.file.Path;
import org.pagemoor.lib.PMVideoView;

/**
 * Plays one video at a time. This class stores the current time in the video. The desktop program shows the
 * image and plays the sound for this time.
 */
public final class Video {
    private static String next = "";
    private static boolean loaded;
    private static boolean playing;
    /** The time in the video, in seconds. It is not updated while the video is playing. */
    private static double position;
    /** The value of `Window.seconds` when the video was at `position`. */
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

    /** Sets the number of the view that is notified when the video ends. */
    public static void setView(long number) {
        view = number;
    }

    public static void seek(float milliseconds, boolean hold) {
        position = Math.max(0, milliseconds / 1000);
        since = Window.seconds();
        playing = loaded && !hold;
        ended = false;
    }

    /** Pauses or resumes the video. If a video is resumed after its end, it starts from the beginning. */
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

    /** Returns the duration in seconds, or 0 while it is unknown. */
    public static float duration() {
        return Math.max(0, seconds());
    }

    public static float position() {
        if (seconds() < 0) return (float) position; // the time at which the video will start
        double now = playing ? position + Window.seconds() - since : position;
        return (float) Math.min(now, duration());
    }

    /** Called once in each frame. */
    static void step() {
        if (!loaded) return;
        final boolean isOpen = seconds() >= 0;
        // The time in the video does not advance while the file is being opened.
        if (!isOpen) since = Window.seconds();
        follow(position(), playing && isOpen);
        if (!playing || !isOpen || position() < duration()) return;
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

    /** Sets the rectangle of the video in pixels of the window. `y` is measured from the upper edge. */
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

    /** Sets whether the video keeps its aspect ratio. Otherwise it fills its rectangle. */
    public static void setKeepsShape(boolean keeps) {
        keepsShape = keeps;
    }

    private static void showPlace() {
        if (fullScreen) showPlace(0, 0, 0, 0, true);
        else showPlace(place[0], place[1], place[2], place[3], keepsShape);
    }

    // --- The video player of the desktop program. If no video is open, these methods do nothing.

    /**
     * Opens a video. If it cannot be played, its duration is 0. If `patient` is true, the video has no sound,
     * and the program waits until each image is decoded.
     */
    private static native void open(String name, String file, boolean inFront, boolean patient);

    private static native void close();

    /** Returns the duration in seconds, or -1 while it is unknown. */
    private static native float seconds();

    private static native void follow(double seconds, boolean playing);

    private static native void showGain(float gain);

    /**
     * Sets the rectangle of the video in pixels of the window. If it is empty, the video fills the window.
     */
    private static native void showPlace(float x, float y, float width, float height, boolean keepsShape);
}
