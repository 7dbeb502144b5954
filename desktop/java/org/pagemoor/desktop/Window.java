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

    /** Waits for the reader, so never on the thread that draws. Answers the index of the button, or -1. */
    static native int ask(String title, String text, String[] buttons);
}
