package org.pagemoor.lib;

/**
 * The view that shows the book. All methods must be called on the drawing thread. All methods except
 * `nativeDidEnterBackground` need the GL context of the view.
 */
public final class PMView {
    private PMView() {}

    /**
     * Must be called when the view has a new GL context. The first call opens the book. Later calls show the
     * book as it was. The size is in pixels. If the size is 0, the book opens in `nativeSurfaceChanged`.
     */
    public static native void nativeSurfaceCreated(int width, int height);

    /** Must be called when the size of the view is known or has changed. */
    public static native void nativeSurfaceChanged(int width, int height);

    /**
     * Runs and draws a frame. The parameter is the time since the last frame. Afterwards, the caller must
     * swap the buffers of the view.
     */
    public static native void nativeDrawFrame(float seconds);

    // --- Touches. The arrays contain the ids of the fingers, and their positions in pixels from the upper
    // left corner. The id of a finger must stay the same until the finger is lifted, as with
    // `MotionEvent.getPointerId`. When a finger touches or leaves the screen, the arrays must contain only
    // this finger.
    public static native void nativeTouchesBegan(int[] fingers, float[] x, float[] y);

    public static native void nativeTouchesMoved(int[] fingers, float[] x, float[] y);

    public static native void nativeTouchesEnded(int[] fingers, float[] x, float[] y);

    public static native void nativeTouchesCancelled(int[] fingers, float[] x, float[] y);

    // --- Must be called when another app comes to the front, and when this app returns.
    public static native void nativeDidEnterBackground();

    public static native void nativeWillEnterForeground();
}
