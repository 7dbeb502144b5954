package org.pagemoor.lib.jni;

/** The dialog that asks the reader to rate the app. It does not exist on a desktop. */
public final class PMAppiraterJni {
    private PMAppiraterJni() {}

    public static native void nativeClickedRateApp();

    public static void rateApp() {}
}
