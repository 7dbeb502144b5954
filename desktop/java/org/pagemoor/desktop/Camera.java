package org.pagemoor.desktop;

import java.nio.file.Files;
import java.nio.file.Path;
import org.pagemoor.lib.PMCamera;

/** A camera that always sees the same: the pictures "front.jpg" and "back.jpg" and "video.mp4" of a folder. */
public final class Camera {
    private static boolean front = false;
    private static Path lastVideo;

    private Camera() {}

    static void clear() {
        front = false;
        lastVideo = null;
    }

    private static Path source(String name) {
        return Desktop.data().resolve("camera").resolve(name);
    }

    public static boolean exists(boolean inFront) {
        return Files.exists(source(inFront ? "front.jpg" : "back.jpg"));
    }

    public static boolean isFront() {
        return front;
    }

    public static void swap() {
        front = !front;
    }

    public static void takePicture(String name) {
        save(source(front ? "front.jpg" : "back.jpg"), name);
    }

    public static void takeVideo() {
        lastVideo = save(source("video.mp4"), "capture.mp4");
    }

    /** Answers where it is, or null. */
    private static Path save(Path picture, String name) {
        Path file = Desktop.below(Desktop.files(), name);
        if (file == null || !Desktop.copy(picture, file)) return null;
        Desktop.post(() -> {
            PMCamera.nativeSetSavedFilePath(file.toString());
            PMCamera.nativeDidFinishPickingMedia(0);
        });
        return file;
    }

    public static void saveLastVideoInGallery() {
        if (lastVideo != null) saveInGallery(lastVideo.toString());
    }

    /** Under a name that no other picture has. */
    public static void saveInGallery(String path) {
        Path picture = Desktop.readable(path);
        if (picture == null) return;
        Path gallery = Desktop.data().resolve("gallery");
        int number = 1;
        while (Files.exists(gallery.resolve(number + "-" + picture.getFileName()))) number++;
        Desktop.copy(picture, gallery.resolve(number + "-" + picture.getFileName()));
    }
}
