package org.pagemoor.lib;

/** The app as the system sees it. */
public final class PMApplication {
    private PMApplication() {}

    public static native void callbackOnLowMemory();
}
