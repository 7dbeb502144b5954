package org.pagemoor.desktop;

/** The window of the desktop program. If there is no window, these methods have no visible effect. */
public final class Window {
    private Window() {}

    public static native void minimise();

    /** Ends the program after this frame. */
    public static native void close();

    public static native void showBusy(boolean busy);

    /** Returns the time of the app in seconds. It does not change during a frame. */
    static native double seconds();

    /**
     * Shows a message box. When the reader answers, `Dialogs.answer` is called with `number`. If `confirm` or
     * `cancel` is empty, this button is not shown.
     */
    static native void ask(int number, String title, String text, String confirm, String cancel);
}
