package org.pagemoor.desktop;

/** What the launcher's window does for the app. Without a window none of it shows. */
public final class Window {
    private Window() {}

    public static native void minimise();

    /** Ends the program after this frame. */
    public static native void close();

    public static native void showBusy(boolean busy);

    /** The time as the app has it, which stands still between frames. */
    static native double seconds();

    /** Shows a box, whose number comes back with the answer. It has no buttons for empty texts. */
    static native void ask(int number, String title, String text, String confirm, String cancel);
}
