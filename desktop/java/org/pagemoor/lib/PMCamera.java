package org.pagemoor.lib;

/**
 * Notifications about photos and videos that the reader has taken. After each photo and each
 * `stopVideoCapture`, the app must call `nativeSetSavedFilePath` and then `nativeDidFinishPickingMedia`. If
 * nothing was saved, the path must be empty.
 */
public final class PMCamera {
    private PMCamera() {}

    public static native void nativeSetSavedFilePath(String path);

    /**
     * `angle` is the clockwise rotation in degrees that makes the photo upright. The library ignores the
     * rotation that is stored in the photo file.
     */
    public static native void nativeDidFinishPickingMedia(int angle);
}
