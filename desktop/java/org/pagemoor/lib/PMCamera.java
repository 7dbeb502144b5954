package org.pagemoor.lib;

/** Notifications about photos and videos that the reader has taken. */
public final class PMCamera {
    private PMCamera() {}

    public static native void nativeSetSavedFilePath(String path);

    public static native void nativeDidFinishPickingMedia(int angle);
}
