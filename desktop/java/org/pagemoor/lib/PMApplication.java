package org.pagemoor.lib;

/** Notifications from the operating system to the app. */
public final class PMApplication {
    private PMApplication() {}

    public static native void callbackOnLowMemory();
}
