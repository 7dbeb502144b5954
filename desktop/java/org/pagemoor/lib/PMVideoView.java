package org.pagemoor.lib;

/** Notifications about videos. `view` and `controller` are both the number of the video's controller. */
public final class PMVideoView {
    private PMVideoView() {}

    public static native void nativeDidFinishPlayback(long view);

    public static native void nativeShowVideoScreenshot(int width, int height, byte[] pixels, long controller);

    public static native void nativeHideVideoScreenshot(long controller);
}
