package org.pagemoor.lib;

/** What a video tells its view and its controller, which are numbers here. */
public final class PMVideoView {
    private PMVideoView() {}

    public static native void nativeDidFinishPlayback(long view);

    public static native void nativeShowVideoScreenshot(int width, int height, byte[] pixels, long controller);

    public static native void nativeHideVideoScreenshot(long controller);
}
