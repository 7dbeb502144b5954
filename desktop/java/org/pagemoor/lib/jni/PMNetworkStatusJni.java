package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Network;

/** Reports whether the network and the servers of the store are available. */
public final class PMNetworkStatusJni {
    private PMNetworkStatusJni() {}

    public static native void nativeReachabilityChanged(boolean reachable);

    public static boolean isReachable() {
        return Network.isOnline();
    }

    public static boolean isServerAlive() {
        return isReachable();
    }

    public static boolean getJustInstalledApp() {
        return false;
    }
}
