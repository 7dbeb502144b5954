package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Desktop;

/** Whether the network and the servers of the store are there. */
public final class PMNetworkStatusJni {
    private static boolean reachable = true;

    private PMNetworkStatusJni() {}

    public static native void nativeReachabilityChanged(boolean reachable);

    /** Tells the library when the network came or went since the last frame. */
    public static void check() {
        boolean now = isReachable();
        if (now == reachable) return;
        reachable = now;
        Desktop.post(() -> nativeReachabilityChanged(now));
        Desktop.post(() -> PMDownloadControllerJni.doEmitInternetConnectivityChanged(now));
    }

    public static boolean isReachable() {
        return Desktop.isOnline();
    }

    public static boolean isServerAlive() {
        return isReachable();
    }

    public static boolean getJustInstalledApp() {
        return false;
    }
}
