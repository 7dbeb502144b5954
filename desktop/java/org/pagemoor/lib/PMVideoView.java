package org.pagemoor.lib;

/**
 * Notifications from a video to its view and its controller. Numbers identify the view and the controller.
 */
public final class PMVideoView {
    private PMVideoView() {}

    public static native void nativeDidFinishPlayback(long view);

    public static native void nativeShowVideoScreenshot(int width, int height, byte[] pixels, long controller);

    public static native void nativeHideVideoScreenshot(long controller);
}
