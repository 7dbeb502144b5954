package org.pagemoor.lib;

/** The view that shows the book. All of it is called on the thread that draws, where the view's GL context is. */
public final class PMView {
    private PMView() {}

    /**
     * With a new context: the first opens the book, each later one shows again what was there. Sizes are pixels, or 0
     * when nativeSurfaceChanged tells them.
     */
    public static native void nativeSurfaceCreated(int width, int height);

    /** Has another size, or its first, in the same context. */
    public static native void nativeSurfaceChanged(int width, int height);

    /** So long after the last one. It is drawn to the surface, whose buffers the caller swaps. */
    public static native void nativeDrawFrame(float seconds);

    // --- The fingers that this happened to, each with its number and its place: pixels from the upper left corner
    public static native void nativeTouchesBegan(int[] fingers, float[] x, float[] y);

    public static native void nativeTouchesMoved(int[] fingers, float[] x, float[] y);

    public static native void nativeTouchesEnded(int[] fingers, float[] x, float[] y);

    public static native void nativeTouchesCancelled(int[] fingers, float[] x, float[] y);

    // --- Another app is in front, and this one again
    public static native void nativeDidEnterBackground();

    public static native void nativeWillEnterForeground();
}
