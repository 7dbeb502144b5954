package org.pagemoor.lib;

/** What the camera took. */
public final class PMCamera {
    private PMCamera() {}

    public static native void nativeSetSavedFilePath(String path);

    public static native void nativeDidFinishPickingMedia(int angle);
}
