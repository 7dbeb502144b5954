package org.pagemoor.lib.jni;

/** The prompt that asks the reader to rate the app. */
public final class PMAppiraterJni {
    private PMAppiraterJni() {}

    public static native void nativeClickedRateApp();

    public static void rateApp() {}
}
