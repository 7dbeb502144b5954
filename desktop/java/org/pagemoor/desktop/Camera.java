package org.pagemoor.desktop;

import java.nio.file.Files;
import java.nio.file.Path;
import org.pagemoor.lib.PMCamera;

/**
 * A simulated camera. Its photos are copies of the files "front.jpg" and "back.jpg", and its videos are
 * copies of "video.mp4".
 */
public final class Camera {
    private static boolean swapped = false;
    private static boolean shown = false;
    private static Path lastVideo;

    private Camera() {}

    static void clear() {
        swapped = false;
        lastVideo = null;
        hide();
    }

    private static Path source(String name) {
        return Desktop.data().resolve("camera").resolve(name);
    }

    public static boolean exists() {
        return exists(false) || exists(true) || Files.exists(source("video.mp4"));
    }

    public static boolean exists(boolean inFront) {
        return Files.exists(source(inFront ? "front.jpg" : "back.jpg"));
    }

    /**
     * Returns whether the front camera is active. If the device has only one camera, this camera is active at
     * first.
     */
    public static boolean isFront() {
        return swapped != (exists(true) && !exists(false));
    }

    private static Path picture() {
        return source(isFront() ? "front.jpg" : "back.jpg");
    }

    public static void swap() {
        swapped = !swapped;
        if (shown) show();
    }

    /** Shows the camera image behind the page, at the position at which a photo would appear. */
    public static void show() {
        shown = true;
        showPreview(Files.isRegularFile(picture()) ? picture().toString() : "", angle(picture()), isFront());
    }

    public static void hide() {
        shown = false;
        showPreview("", 0, false);
    }

    /** Implemented by the desktop program. An empty file name hides the camera image. */
    private static native void showPreview(String file, int angle, boolean mirrored);

    public static void takePicture(String name) {
        save(picture(), name);
    }

    public static void takeVideo() {
        lastVideo = save(source("video.mp4"), "capture.mp4");
    }

    private static void tell(String file, int angle) {
        PMCamera.nativeSetSavedFilePath(file);
        PMCamera.nativeDidFinishPickingMedia(angle);
    }

    /**
     * Saves a photo or video. Returns its path, or null if this fails. The app is notified in both cases,
     * because it waits for a response.
     */
    private static Path save(Path picture, String name) {
        Path file = Desktop.below(Desktop.files(), name);
        boolean saved = file != null && Desktop.copy(picture, file);
        Desktop.post(() -> tell(saved ? file.toString() : "", saved ? angle(file) : 0));
        return saved ? file : null;
    }

    /** Returns the clockwise rotation in degrees that makes a photo upright. */
    private static int angle(Path photo) {
        int orientation = readOrientation(photo.toString());
        return orientation == 6 ? 90 : orientation == 3 ? 180 : orientation == 8 ? 270 : 0;
    }

    /** Returns the orientation that is stored in a photo file. Implemented by the desktop program. */
    private static native int readOrientation(String file);

    public static void saveLastVideoInGallery() {
        if (lastVideo != null) saveInGallery(lastVideo.toString());
    }

    /** Copies a photo or video into the gallery. The name of the copy begins with a new number. */
    public static void saveInGallery(String path) {
        Path picture = Desktop.readable(path);
        if (picture == null) return;
        Path gallery = Desktop.data().resolve("gallery");
        int number = 1;
        while (Files.exists(gallery.resolve(number + "-" + picture.getFileName()))) number++;
        Desktop.copy(picture, gallery.resolve(number + "-" + picture.getFileName()));
    }
}
