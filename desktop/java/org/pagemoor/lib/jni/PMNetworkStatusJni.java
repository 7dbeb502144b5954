package org.pagemoor.lib.jni;

import java.nio.file.Files;
import org.pagemoor.desktop.Desktop;

/** The network is there unless the data folder has a file "offline". */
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
        return !Files.exists(Desktop.data().resolve("offline"));
    }

    public static boolean isServerAlive() {
        return isReachable();
    }

    public static boolean getJustInstalledApp() {
        return false;
    }
}
