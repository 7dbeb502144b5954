package org.pagemoor.lib;

/**
 * Notifications about videos. `view` and `controller` are the same id. `PMHelper.loadVideoView` receives this
 * id as the parameter `controller`.
 */
public final class PMVideoView {
    private PMVideoView() {}

    /** Must be called when the video has ended, and also if the video cannot be played. */
    public static native void nativeDidFinishPlayback(long view);

    /**
     * Shows an image instead of a video that is behind the view. An app does not need this method. `pixels`
     * contains the rows of the image from top to bottom, as RGBA pixels.
     */
    public static native void nativeShowVideoScreenshot(int width, int height, byte[] pixels, long controller);

    public static native void nativeHideVideoScreenshot(long controller);
}
