package org.pagemoor.lib.jni;

import org.pagemoor.desktop.Network;

/** Checks whether the server still supports this version of the app. */
public final class PMWSVersionJni {
    private PMWSVersionJni() {}

    public static native void callbackValidatedVersion(boolean valid, boolean fromServer);

    /**
     * Asks the server and sends the result to the library. If the request fails although there is a network,
     * the library is told that the server does not support this version.
     */
    public static void validateVersion(String language) {
        Network.ask("version", false, () -> true, valid -> callbackValidatedVersion(valid, Network.isOnline()));
    }
}
