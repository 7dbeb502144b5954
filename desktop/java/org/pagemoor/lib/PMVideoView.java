package org.pagemoor.lib;

/** Notifications for the video that has the number `view` or `controller`. */
public final class PMVideoView {
    private PMVideoView() {}

    public static native void nativeDidFinishPlayback(long view);

    public static native void nativeShowVideoScreenshot(int width, int height, byte[] pixels, long controller);

    public static native void nativeHideVideoScreenshot(long controller);
}
