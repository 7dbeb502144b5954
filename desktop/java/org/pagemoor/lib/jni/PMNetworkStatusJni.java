package org.pagemoor.lib.jni;

import java.nio.file.Files;
import org.pagemoor.desktop.Desktop;

/** The network is there unless the data folder has a file "offline". */
public final class PMNetworkStatusJni {
    private PMNetworkStatusJni() {}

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
